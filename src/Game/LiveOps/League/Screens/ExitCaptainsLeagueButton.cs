using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Meta;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>Leads from the league's scene back to the town. The league goes on.</summary>
public sealed class ExitCaptainsLeagueButton : Component
{
    /// <param name="corner">The button takes its place while the league's scene is shown.</param>
    internal static void Add(SceneObject host, RectTransform corner)
    {
        SoundingButton button = corner.Parent!.AddButton("City", Hue.Blue, HomeLayout.CornerButtonSize, corner.AnchoredPosition, "ui/tab_home");
        button.SceneObject.AddComponent<ExitCaptainsLeagueButton>();
        CaptainsLeagueUIStateChanger.Add(host, button.SceneObject, corner.SceneObject);
    }

    protected override void OnCreated() =>
        SceneObject.GetComponent<Button>()!.Clicked.Add(static () => CaptainsLeagueSceneManager.Instance.ExitLeagueScene(unloadLeagueScene: false));
}

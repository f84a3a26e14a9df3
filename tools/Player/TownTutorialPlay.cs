using System.Numerics;
using Tallbrook.Engine.Loop;
using Tallbrook.Meta;

namespace Tallbrook.Player;

/// <summary>Does what the town's tutorials ask for.</summary>
public static class TownTutorialPlay
{
    public static bool IsPlaying => MetaTutorialManager.Tutorials.Any(static tutorial => tutorial.IsPlaying);

    /// <summary>Where to click: on what is highlighted, or else on a card, or else anywhere.</summary>
    public static Vector2 Choose() => Screen.Buttons
        .Where(static button => button is { Screen: "Raid", Name: "Target" }
            || button.Button.SceneObject.GetComponent<HighlightableButton>() is { IsInFront: true })
        .Select(static button => button.Pixel)
        .FirstOrDefault(EngineHost.Current.View.Size / 2f);
}

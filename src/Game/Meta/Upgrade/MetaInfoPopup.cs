using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

/// <summary>Explains how the town is built.</summary>
public sealed class MetaInfoPopup : Popup
{
    /// <summary>Names the parameter that keeps the upgrade view from opening afterwards.</summary>
    public const string IsFromTutorialKey = "IsFromTutorial";

    private static readonly (string Icon, string Text)[] s_steps =
    [
        ("ui/ticket", "Win levels to earn tickets."),
        ("ui/build", "Spend tickets to build up the town."),
        ("ui/gift", "Finish an area for a gift, and open the next!"),
    ];

    private AnimationGroup m_revealAnimationGroup = null!;
    private TapToContinue m_tapToContinue = null!;
    private bool m_isFromTutorial;

    internal static MetaInfoPopup Add(Transform parent)
    {
        PopupKit kit = PopupKit.FullScreen(parent, "UpgradableInfoPopup");
        kit.ActionButton = kit.Body.AddFill(Color.Clear).SceneObject.AddComponent<Button>();
        RectTransform page = kit.Body.AddRect("Page", Vector2.Zero, Vector2.Zero);
        page.SceneObject.AddComponent<CanvasGroup>(g => g.BlocksPointer = false);
        page.AddRibbon("Build Tallbrook", Hue.Blue, new Vector2(0f, 700f));
        kit.ExitButton = kit.Body.AddCloseButton().Pin(Alignment.TopRight, -90f, -90f);
        AnimationBase[] reveals = [.. s_steps.Select((step, i) => AddStep(page, step.Icon, step.Text, i))];
        AnimationGroup reveal = page.SceneObject.AddComponent<AnimationGroup>(g => g.Animations = reveals);
        TapToContinue prompt = TapToContinue.Add(page, "Tap to continue", new Vector2(0f, -760f));
        return kit.Finish<MetaInfoPopup>(p => (p.m_revealAnimationGroup, p.m_tapToContinue) = (reveal, prompt));
    }

    protected override void OnShow()
    {
        base.OnShow();
        m_isFromTutorial = UIStateManager.TryGetParameter(IsFromTutorialKey, out bool isFromTutorial) && isFromTutorial;
    }

    protected override void OnEnterCompleted()
    {
        base.OnEnterCompleted();
        m_tapToContinue.AnimateIn();
        m_revealAnimationGroup.AnimateIn();
    }

    protected override void OnActionButtonClicked() => OnExitPopupButtonClicked();

    protected override void OnExitPopupButtonClicked()
    {
        base.OnExitPopupButtonClicked();
        m_revealAnimationGroup.AnimateOut();
        m_tapToContinue.AnimateOut();
        if (!m_isFromTutorial)
            DI.Resolve<UpgradeProgressView>().Show(true);
    }

    internal static LocalScaleAnimation AddStep(Transform page, string icon, string text, int index)
    {
        RectTransform row = page.AddFrame(new Vector2(PopupKit.Width, 320f), new Vector2(0f, 380f - (index * 370f)));
        row.AddIcon(icon, 210f, new Vector2(-320f, 6f));
        row.AddParagraph(text, TextLook.Heading, new Vector2(125f, 8f), 600f);
        return row.SceneObject.AddComponent<LocalScaleAnimation>(a =>
        {
            (a.Target, a.InValue, a.InDuration, a.InEase, a.InDelay) = (row, Vector3.One, 0.3f, JTEase.OutBack, index * 0.2f);
            (a.OutValue, a.OutDuration) = (Vector3.Zero, 0.15f);
        });
    }
}

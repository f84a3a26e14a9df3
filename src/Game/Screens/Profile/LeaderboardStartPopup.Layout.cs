/*
 * Builds the name popup and animates its warning. Add creates the input field and the warning text
 * and hands them to the component, whose logic reads the field and calls PlayWarningTextAnimation
 * when a name or character is refused.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Screens;

public sealed partial class LeaderboardStartPopup
{
    private InputField m_userNameInputField = null!;
    private UiText m_warningText = null!;
    /// <summary>
    /// Kept so that a new warning can stop the one before it.
    /// </summary>
    private TweenHandle[] m_warningTweens = [];

    /// <summary>Where the message about a refused name appears.</summary>
    public float StartYPosition { get; set; } = -60f;

    /// <summary>Where it floats to.</summary>
    public float EndYPosition { get; set; } = 120f;

    public static LeaderboardStartPopup Add(Transform parent)
    {
        PopupKit kit = PopupKit.Framed(parent, "LeaderboardStartPopup", "Your Name");
        kit.Body.AddScene("ui/otter_cheering").AddIcon("ui/tab_ranks", 300f);
        kit.Body.AddParagraph("What shall the other builders call you?");
        InputField name = kit.Body.AddInputField("Your name");
        name.CharacterLimit = 24;
        kit.AddActionButton("Continue");
        // Hangs on the canvas, not on the body, so the body's layout doesn't hold it.
        UiText warning = kit.Canvas.Transform.AddText("", TextLook.Label.On(Hue.Red), width: 1060f);
        return kit.Finish<LeaderboardStartPopup>(p =>
        {
            p.m_userNameInputField = name;
            p.m_warningText = warning;
        });
    }

    public void PlayWarningTextAnimation(string failReason)
    {
        // Without this, the delayed fade of an earlier warning would still run and hide the new
        // one too soon.
        foreach (TweenHandle tween in m_warningTweens)
            tween.Kill();
        RectTransform rect = m_warningText.RectTransform;
        rect.LocalScale = Vector3.Zero;
        rect.AnchoredPosition = new Vector2(0f, StartYPosition);
        m_warningText.Text = failReason;
        m_warningText.SetAlpha(1f);
        // The text pops up in the first 0.3 seconds, rises until 3.3 and fades out by 3.6. With
        // the default positions it travels from -60 to 120.
        m_warningTweens =
        [
            rect.JTScale(Vector3.One, 0.3f, JTEase.OutBack),
            rect.JTAnchoredPosY(EndYPosition, 3f, JTEase.OutQuad).SetDelay(0.3f),
            m_warningText.JTAlpha(0f, 0.3f, JTEase.OutQuad).SetDelay(3.3f),
        ];
    }
}

/*
 * Shows the full-screen notice of a blocked attack and leads from it back under the attack's
 * cover. Add builds the screen and hands the view the parts that grow in; OnCreated binds the view
 * and hides it until Show is called. A tap anywhere, or escape, calls Hide, which raises the cover
 * before it runs the caller's callback. Two flags keep these steps apart, so that neither a second
 * Show nor an early tap can cut into a running one.
 */
using System.Numerics;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

/// <param name="ScaleUpStartDelay">In seconds.</param>
public readonly record struct ScaleAnimationData(Transform Target, float ScaleUpStartDelay, Vector3 ScaleUpTarget);

/// <summary>Tells a player with an attack meter that his one hit met a shield. A tap leads from it to the cover.</summary>
public sealed class ProgressAttackFailedView : Component
{
    [Designer]
    private float m_scaleUpDuration = 0.3f;

    [Designer]
    private JTEase m_scaleUpEase = JTEase.OutBack;

    private ScaleAnimationData[] m_scaleAnimations = [];
    private Action? m_onClose;
    private bool m_isActive;
    /// <summary>
    /// Set while the parts grow and again while the cover comes up; Hide ignores taps meanwhile.
    /// </summary>
    private bool m_isAnimInProgress;

    /// <param name="onClose">Is called behind the attack's cover, which stays up.</param>
    public void Show(Action? onClose)
    {
        // A call while the screen is up is dropped whole, its callback included.
        if (m_isActive)
            return;
        m_onClose = onClose;
        m_isActive = true;
        m_isAnimInProgress = true;
        SceneObject.SetActive(true);
        ShowAsync().Forget();
    }

    public void Hide()
    {
        if (m_isAnimInProgress || !m_isActive)
            return;
        m_isAnimInProgress = true;
        HideAsync().Forget();
    }

    internal static void Add(Transform parent)
    {
        Transform screen = parent.AddScreen("AttackFailed", CanvasOrder.Bars + 14).Transform;
        Button anywhere = screen.AddFill(Kit.Dim).SceneObject.AddComponent<Button>(b => b.AnswersEscape = true);
        RectTransform page = screen.AddRect("Page", Vector2.Zero, Vector2.Zero);
        // Lets taps on the words and pictures through to the fill behind them, which is the
        // button.
        page.SceneObject.AddComponent<CanvasGroup>(g => g.BlocksPointer = false);
        Component[] parts =
        [
            page.AddText("Blocked!", TextLook.Title.Sized(130f), new Vector2(0f, 480f), 900f),
            page.AddIcon("ui/shield", 440f, new Vector2(130f, 90f)),
            page.AddIcon("ui/otter_afraid", 480f, new Vector2(-190f, -20f)),
            page.AddText("Win levels to fill the meter again.", TextLook.Label, new Vector2(0f, -360f), 960f),
            TapToContinue.Add(page, "Tap to continue", new Vector2(0f, -620f)),
        ];
        // The parts follow each other in array order: the headline starts at 0 s, the shield at
        // 0.12 s and the tap hint, fifth in line, at 0.48 s.
        ProgressAttackFailedView view = screen.SceneObject.AddComponent<ProgressAttackFailedView>(v =>
            v.m_scaleAnimations = [.. parts.Select((part, i) => new ScaleAnimationData(part.Transform, i * 0.12f, Vector3.One))]);
        anywhere.Clicked.Add(view.Hide);
    }

    protected override void OnCreated()
    {
        DI.Bind(this);
        SceneObject.SetActive(false);
    }

    private TweenHandle PlayScaleUp(ScaleAnimationData part)
    {
        // Shrunk at once and not after the delay, or a waiting part would already stand there in
        // full.
        part.Target.LocalScale = Vector3.Zero;
        return part.Target.JTScale(part.ScaleUpTarget, m_scaleUpDuration, m_scaleUpEase).SetDelay(part.ScaleUpStartDelay);
    }

    private async Promise ShowAsync()
    {
        // ConvertAll starts all the tweens before the first await, so they overlap. With the
        // default duration the last ends at 0.48 + 0.3 = 0.78 s, and only then do taps count.
        foreach (TweenHandle growing in Array.ConvertAll(m_scaleAnimations, PlayScaleUp))
            await growing;
        m_isAnimInProgress = false;
    }

    private async Promise HideAsync()
    {
        await AttackLoadingScreen.Instance.ShowAsync(hidePiggy: true);
        // m_isActive is still set here, so a Show from within the callback is ignored.
        m_onClose?.Invoke();
        SceneObject.SetActive(false);
        m_isActive = m_isAnimInProgress = false;
    }
}

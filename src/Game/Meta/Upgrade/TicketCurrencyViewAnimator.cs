using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Meta;

/// <summary>Moves the ticket counter up and down; it returns to its place whenever it is switched on.</summary>
public sealed class TicketCurrencyViewAnimator : Component
{
    [Designer]
    private float m_defaultPositionY = -167.4f;

    [Designer]
    private float m_animationDuration = 0.5f;

    [Designer]
    private JTEase m_animationEaseType = JTEase.OutQuad;

    private TweenHandle m_tweenHandle;

    public void Animate(float targetPositionY, bool instant)
    {
        m_tweenHandle.Kill();
        m_tweenHandle = SceneObject.RectTransform.JTAnchoredPosY(targetPositionY, instant ? 0f : m_animationDuration, m_animationEaseType);
    }

    protected override void OnEnabled() => Animate(m_defaultPositionY, instant: true);
}

using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Meta.Events;
using Tallbrook.Ui;
using Tallbrook.Ui.Events;

namespace Tallbrook.Meta;

/// <summary>Slides a bar at the top of a screen in and out when somebody asks for it.</summary>
public class TopBarAnimator :
    SlidingPanel, IEventHandler<TopBarAnimationRequest>, IEventHandler<SagaFastInputStartedEvent>, IEventHandler<SagaFastInputEndedEvent>
{
    /// <summary>How much farther than its own height a hidden bar lies.</summary>
    private const float HiddenMargin = 232f;

    public TopBarAnimator() => (VisiblePosition, HiddenPosition) = (0f, 896f);

    /// <summary>Whether both positions follow from the bar's height.</summary>
    public bool UseRectHeight { get; set; }

    public void Animate(bool isVisible, bool instant)
    {
        if (UseRectHeight)
        {
            float height = SceneObject.RectTransform.Size.Y;
            (HiddenPosition, VisiblePosition) = (height + HiddenMargin, -height / 2f);
        }

        Animate(isVisible ? VisiblePosition : HiddenPosition, instant, delay: 0f);
    }

    public void OnEventReceived(ref TopBarAnimationRequest evt) => Animate(evt.IsVisible, instant: false);

    public void OnEventReceived(ref SagaFastInputStartedEvent evt) => Animate(isVisible: false, instant: false);

    public void OnEventReceived(ref SagaFastInputEndedEvent evt) => Animate(isVisible: true, instant: false);

    protected override void OnCreated()
    {
        this.Listen<TopBarAnimationRequest>();
        this.Listen<SagaFastInputStartedEvent>();
        this.Listen<SagaFastInputEndedEvent>();
    }

    protected override void OnEnabled() => Animate(isVisible: true, instant: true);
}

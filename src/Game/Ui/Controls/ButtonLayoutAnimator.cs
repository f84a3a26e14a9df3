using Tallbrook.Framework.Core;
using Tallbrook.Ui.Events;

namespace Tallbrook.Ui;

/// <summary>Slides a row of buttons in and out on request.</summary>
public sealed class ButtonLayoutAnimator : SlidingPanel, IEventHandler<ButtonLayoutAnimationRequest>
{
    public void OnEventReceived(ref ButtonLayoutAnimationRequest evt) => Slide(evt.IsVisible);

    protected override void OnCreated() => this.Listen<ButtonLayoutAnimationRequest>();
}

using System.Numerics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Ui;

namespace Tallbrook.Economy;

/// <summary>Something on the home screen that rewards fly into.</summary>
/// <param name="Target">Lies where the icon is, but stands still.</param>
/// <param name="Text">Null where no number shows.</param>
public sealed record RewardCounter(Transform Target, IconAnimator Animator, CounterText? Text, ParticleSystem Sparks)
{
    public static RewardCounter Add(Component icon, CounterText? text = null)
    {
        RectTransform rect = icon.SceneObject.RectTransform;
        RectTransform target = rect.Parent!.AddRect("Reward target", Vector2.Zero, Vector2.Zero).OutsideLayout();
        target.AnchorMin = rect.AnchorMin;
        target.AnchorMax = rect.AnchorMax;
        target.AnchoredPosition = rect.AnchoredPosition;

        // Outside the canvas, whose scale would shrink the sparks.
        SceneObject sparks = new("Sparks", rect.Root);
        ParticleEffect effect = EngineHost.Current.Assets.Get<ParticleEffect>("effects/ticket_arrived");
        return new RewardCounter(
            target, icon.SceneObject.GetComponent<IconAnimator>() ?? IconAnimator.Add(icon), text,
            ParticleSystem.Add(sparks, effect, GameLayers.MainCanvas, CanvasOrder.Rewards + 50));
    }
}

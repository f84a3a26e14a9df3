using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

public sealed class AnimatedLock : Component
{
    public const float UnlockSeconds = 0.65f;

    private TweenHandle m_tween;

    public static AnimatedLock Add(Transform parent, Vector2 place)
    {
        UiImage image = parent.AddIcon("ui/lock", 90f, place);
        image.IsPointerTarget = false;
        return image.SceneObject.AddComponent<AnimatedLock>();
    }

    public void Unlock()
    {
        Idle();
        m_tween = Transform.JTScale(Vector3.Zero, UnlockSeconds, JTEase.InBack);
    }

    public void Shake()
    {
        Idle();
        m_tween = Transform.JTShakeLocalRotation(new Vector3(0f, 0f, 12f), 0.06f, 0.4f, JTEase.Linear, JTEase.Linear, 0.5f).OnCompleted(this, static shaken => shaken.Transform.LocalRotation = Quaternion.Identity);
    }

    public void Idle()
    {
        m_tween.Kill();
        (Transform.LocalScale, Transform.LocalRotation) = (Vector3.One, Quaternion.Identity);
    }
}

/*
 * Registers its transform at the one moment that RegisterType selects: each callback passes its
 * own moment to RegisterAt, which acts only on a match.
 */
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Render;

/// <summary>Registers its object with <see cref="TransformQuery"/>.</summary>
public sealed class TransformQueryRegisterHandler : Component
{
    public RegisterType RegisterType { get; set; }

    public UnregisterType UnregisterType { get; set; }

    protected override void OnCreated() => RegisterAt(RegisterType.RegisterOnAwake);

    protected override void OnEnabled() => RegisterAt(RegisterType.RegisterOnEnable);

    protected override void OnStart() => RegisterAt(RegisterType.RegisterOnStart);

    protected override void OnDisabled()
    {
        // Forgets this transform alone. Entries made for its descendants stay, so registering
        // again renews this list of children but not theirs.
        if (UnregisterType == UnregisterType.UnregisterOnDisable)
            TransformQuery.Unregister(Transform);
    }

    private void RegisterAt(RegisterType moment)
    {
        if (RegisterType == moment)
            TransformQuery.Register(Transform);
    }
}

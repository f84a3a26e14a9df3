using System.Diagnostics.CodeAnalysis;
using JetBrains.Annotations;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Meta;

/// <summary>Marks the screen that tells how a hit went, for whoever wants to put something there.</summary>
[PublicAPI]
public sealed class AttackResultView : Component
{
    public static AttackResultView Get() => DI.Resolve<AttackResultView>();

    public static bool TryGet([NotNullWhen(true)] out AttackResultView? view) => DI.TryResolve(out view);

    protected override void OnCreated() => DI.Bind(this);
}

using Tallbrook.Framework.Core;

namespace Tallbrook.LiveOps;

/// <summary>Marks the object that the live events hang on.</summary>
public sealed class LiveOpsManager : SingletonBehaviour<LiveOpsManager>
{
    protected override void OnCreated() => SetupInstance(persistOnLoad: false);
}

using Tallbrook.Framework.Core;

namespace Tallbrook.Engine.Tests;

public sealed partial class HeadlessHost
{
    partial void OnStarted() => PlayerLoopUtility.Initialize();
}

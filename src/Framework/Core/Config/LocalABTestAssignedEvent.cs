namespace Tallbrook.Framework.Core;

/// <summary>This player was drawn into a group of a test. It is sent once for each test.</summary>
public struct LocalABTestAssignedEvent(string testName, string variantName) : IEvent
{
    public bool IsConsumed { get; set; }

    public string TestName { get; } = testName;

    public string VariantName { get; } = variantName;
}

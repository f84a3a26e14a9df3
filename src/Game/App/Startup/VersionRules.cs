namespace Tallbrook.App;

public sealed record ResetProgressRuleCollection(List<ResetProgressRule>? Rules);

public sealed record UpdateWallRuleCollection(List<UpdateWallRule>? Rules);

/// <summary>Players begin anew when they first start a build from this one on.</summary>
public sealed record ResetProgressRule(string? Platform, int ClientVersion)
{
    public bool Matches(string platform, int oldBuildNumber, int newBuildNumber) =>
        platform.Equals(Platform, StringComparison.OrdinalIgnoreCase) && oldBuildNumber < ClientVersion && newBuildNumber >= ClientVersion;

    public override string ToString() => $"Rule(Platform={Platform}, ClientVersion={ClientVersion})";
}

/// <summary>Shuts out a range of builds, both ends included.</summary>
public sealed record UpdateWallRule(string? Platform, int ClientMin, int ClientMax, string? Message)
{
    public bool Matches(string platform, int version) =>
        platform.Equals(Platform, StringComparison.OrdinalIgnoreCase) && version >= ClientMin && version <= ClientMax;
}

/*
 * Gives the game its build number and a list of plain text parameters, loaded as one shared
 * instance on first use. The branch has no field of its own but is kept as an entry among the
 * parameters, so reading and setting it searches that list.
 */
using System.Globalization;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Framework.Core;

/// <summary>What the build says of itself. The build writes the data.</summary>
public sealed class BuildParameters : DataAsset
{
    private const string BranchPrefix = "branch=";

    private static BuildParameters? s_instance;

    public static BuildParameters Instance => s_instance ??= Load();

    [Designer]
    public string BuildNumber { get; set; } = "-1";

    [Designer]
    public List<string> Parameters { get; set; } = [];

    /// <exception cref="FormatException">The build number is no number.</exception>
    public int BuildNumberInt => int.Parse(BuildNumber, CultureInfo.InvariantCulture);

    /// <summary>The branch from which the build was made, or "".</summary>
    public string BranchName
    {
        get => Parameters.Find(IsBranch)?.Replace(BranchPrefix, "", StringComparison.Ordinal) ?? "";
        // Drops the old branch entry and puts the new one last: "a", "branch=x" set to "y" becomes
        // "a", "branch=y". Other duplicates go too.
        set => Parameters = [.. Parameters.Where(p => !IsBranch(p)).Append(BranchPrefix + value).Distinct()];
    }

    public static bool Contains(string parameter) => Instance.Parameters.Contains(parameter);

    private static bool IsBranch(string parameter) => parameter.Contains(BranchPrefix, StringComparison.Ordinal);

    private static BuildParameters Load()
    {
        // Clears the instance on disposal, so that the next access loads the data again.
        StaticLifetimeUtility.RegisterDisposeCallback(static () => s_instance = null);
        if (EngineHost.Current.Assets.TryGet("Settings/BuildParameters", out BuildParameters? parameters))
            return parameters;
        EngineLog.Exception(new FileNotFoundException("Cannot find BuildParameters in resources."));
        // The caller keeps this substitute, so the failure is logged once per load and the build
        // number reads -1.
        return new BuildParameters();
    }
}

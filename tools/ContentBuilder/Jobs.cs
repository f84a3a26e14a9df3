using Tallbrook.ContentBuilder.Art;
using Tallbrook.ContentBuilder.Fonts;

namespace Tallbrook.ContentBuilder;

internal static class Jobs
{
    /// <summary>All that is to be made from the content folder.</summary>
    public static IReadOnlyList<BakeJob> Find(string contentFolder) =>
    [
        .. FontBaker.FindJobs(contentFolder),
        .. ArtBaker.FindJobs(contentFolder),
    ];
}

/*
 * Collects the jobs of the bakers, the copier and the data check into one list, in the order
 * written. The list is filled at once, so finders that yield lazily, such as LevelBaker's, look up
 * their files during this call.
 */
using Tallbrook.ContentBuilder.Art;
using Tallbrook.ContentBuilder.Fonts;
using Tallbrook.ContentBuilder.Levels;
using Tallbrook.ContentBuilder.Sounds;

namespace Tallbrook.ContentBuilder;

internal static class Jobs
{
    /// <summary>All that is to be made from the content folder.</summary>
    public static IReadOnlyList<BakeJob> Find(string contentFolder) =>
    [
        .. SoundBaker.FindJobs(contentFolder),
        .. FontBaker.FindJobs(contentFolder),
        .. ArtBaker.FindJobs(contentFolder),
        .. IconBaker.FindJobs(contentFolder),
        .. DataCopier.FindJobs(contentFolder),
        .. DataCheck.FindJobs(contentFolder),
        .. WordListBaker.FindJobs(contentFolder),
        .. LevelBaker.FindJobs(contentFolder),
    ];
}

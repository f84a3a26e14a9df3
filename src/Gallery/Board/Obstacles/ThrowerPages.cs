/*
 * Hands obstacle names with their lower left cells to ObstaclesPage.Show, which builds the board
 * and hits them repeatedly.
 */
namespace Tallbrook.Gallery;

/// <summary>The obstacles that send something flying.</summary>
internal static class ThrowerPages
{
    [GalleryPage("birds")]
    public static void Birds() => ObstaclesPage.Show(("bird", 1, 1), ("bird", 4, 5), ("bird_house", 2, 3), ("bird_house", 6, 0));

    [GalleryPage("mushrooms")]
    public static void Mushrooms() => ObstaclesPage.Show(("mushroom_thrower", 3, 2));
}

/*
 * Describes gallery pages as data: the page methods name obstacles with their cells on a board of
 * 8 by 8 and hand them to ObstaclesPage, which builds the level and hits them round after round.
 * Show puts no limit on the hits in a round, while ShowOneByOne allows one item of each chain.
 * Area spreads one name over a rectangle, and collection expressions join such areas with single
 * entries. Coordinates run from 0 to 7, from the lower left.
 */
namespace Tallbrook.Gallery;

/// <summary>The obstacles that are bitten, unwrapped, thawed, uncovered and emptied.</summary>
internal static class ObstacleKindPages
{
    [GalleryPage("donut")]
    public static void Donut() => ObstaclesPage.Show(("donut", 2, 0), ("donut", 3, 3), ("donut", 5, 5));

    [GalleryPage("mummy")]
    public static void Mummy() => ObstaclesPage.Show(("mummy_5", 1, 4), ("mummy_3", 3, 4), ("mummy_2", 5, 4));

    [GalleryPage("gifts")]
    public static void Gifts() => ObstaclesPage.Show(("gift_rocket", 1, 4), ("gift_tnt", 3, 4), ("gift_light_ball", 5, 4), ("spark", 3, 6), ("mummy_5", 0, 0));

    [GalleryPage("ice")]
    public static void Ice() => ObstaclesPage.Show(
        [.. Area("ice_1", 0, 5, 3, 3), .. Area("ice_2", 3, 4, 3, 3), ("ice_2", 7, 7), ("ice_1", 7, 5), ("igloo", 3, 0)]);

    /// <summary>
    /// The bottles start at y = 7 with a height of 1, so they fill the top row.
    /// </summary>
    [GalleryPage("treasure_map")]
    public static void TreasureMap() => ObstaclesPage.Show(
        [.. Area("treasure_map_1", 1, 1, 3, 2), .. Area("treasure_map_2", 5, 1, 2, 2), .. Area("bottle", 0, 7, 8, 1)]);

    /// <summary>
    /// The crates at (2, 1) and (5, 0) lie inside the 8 by 3 area of ivy, so those cells get two
    /// entries. ObstaclesPage hits the topmost obstacle of a cell.
    /// </summary>
    [GalleryPage("ivy")]
    public static void Ivy() => ObstaclesPage.Show(
        [("crate_3", 2, 1), ("crate_2", 5, 0), .. Area("ivy", 0, 0, 8, 3), .. Area("ivy", 0, 3, 2, 3), ("ivy", 5, 6)]);

    [GalleryPage("lollipops")]
    public static void Lollipops() => ObstaclesPage.Show([.. Area("lollipop", 1, 1, 2, 2), ("jewel_square", 5, 1), ("jewel_square_random", 3, 4)]);

    [GalleryPage("honey")]
    public static void Honey() => ObstaclesPage.ShowOneByOne(
        [.. Area("honey", 0, 0, 3, 3), .. Area("honey", 3, 0, 2, 1), ("honey", 6, 2), .. Area("jelly", 2, 4, 4, 3)]);

    [GalleryPage("padlocks")]
    public static void Padlocks() => ObstaclesPage.ShowOneByOne([.. Area("padlock_1", 0, 0, 3, 2), ("padlock_1", 0, 2), .. Area("padlock_2", 5, 0, 1, 3)]);

    [GalleryPage("boxes")]
    public static void Boxes() => ObstaclesPage.ShowOneByOne([.. Area("egg_1", 0, 0, 3, 2), ("egg_1", 0, 2), .. Area("bear_box_1", 5, 0, 3, 2)]);

    /// <summary>
    /// The second area stands on the left end of the first, so suitcase_1 forms an L of 4 + 2 = 6
    /// entries.
    /// </summary>
    [GalleryPage("conveyors")]
    public static void Conveyors() =>
        ObstaclesPage.ShowOneByOne([.. Area("suitcase_1", 0, 0, 4, 1), .. Area("suitcase_1", 0, 1, 1, 2), .. Area("suitcase_2", 6, 0, 2, 2)]);

    [GalleryPage("cacti")]
    public static void Cacti() => ObstaclesPage.Show(
    [
        .. Area("cactus_down_1", 0, 0, 1, 4),
        .. Area("cactus_left_1", 2, 0, 4, 1),
        .. Area("cactus_right_1", 2, 2, 3, 1),
        .. Area("cactus_up_1", 7, 0, 1, 5),
    ]);

    [GalleryPage("hedges")]
    public static void HedgesAndCarpets() => ObstaclesPage.ShowOneByOne(
        [.. Area("hedge", 0, 0, 2, 3), ("hedge", 2, 0), .. Area("carpet_right", 3, 0, 4, 1), .. Area("carpet_up", 7, 0, 1, 5)]);

    [GalleryPage("clouds")]
    public static void Clouds() => ObstaclesPage.ShowOneByOne([.. Area("cloud", 0, 0, 3, 2), ("cloud", 0, 2), .. Area("cloud", 4, 3, 3, 3), ("cloud", 1, 6)]);

    /// <summary>
    /// Goes row by row from the lower left cell. In Area("ice_1", 0, 5, 3, 3), i = 4 gives (0 + 4 %
    /// 3, 5 + 4 / 3) = (1, 6).
    /// </summary>
    private static IEnumerable<(string Name, int X, int Y)> Area(string name, int left, int bottom, int width, int height) =>
        Enumerable.Range(0, width * height).Select(i => (name, left + (i % width), bottom + (i / width)));
}

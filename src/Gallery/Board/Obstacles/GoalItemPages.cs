namespace Tallbrook.Gallery;

/// <summary>The obstacles that send something flying to their goal, and the one that sends everything flying.</summary>
internal static class GoalItemPages
{
    [GalleryPage("mailbox")]
    public static void MailBox() => ObstaclesPage.Show(("mailbox", 1, 0), ("mailbox", 6, 0));

    [GalleryPage("turtle")]
    public static void Turtle() => ObstaclesPage.Show(("turtle", 1, 1), ("turtle", 3, 4), ("turtle", 6, 2));

    [GalleryPage("clam")]
    public static void Clam() => ObstaclesPage.Show(("clam_2", 1, 2), ("clam_1", 3, 4), ("clam_2", 6, 2));

    [GalleryPage("dynamite")]
    public static void Dynamite() => ObstaclesPage.Show(("dynamite", 3, 2));
}

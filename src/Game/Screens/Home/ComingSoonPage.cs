/*
 * Fills the page with a header and a notice, and seats three framed avatars in the notice's
 * picture.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Meta;
using Tallbrook.Ui;

namespace Tallbrook.Screens;

/// <summary>What the page of teams shows until there are any.</summary>
internal static class ComingSoonPage
{
    private static readonly string[] s_crew = ["fox", "rabbit", "frog"];

    public static void Fill(RectTransform page, string message)
    {
        page.AddPageHeader("Teams", "ui/tab_team");
        RectTransform room = page.AddArea("Room", new Padding(0f, 0f, Kit.PageHeaderHeight, HomeLayout.BarHeight));
        Transform boat = room.AddNotice("notices/crew", message, "Until then, the otter keeps you a seat.").Picture;
        // The icons are children of the picture and are placed in its frame, at x -262, -112 and
        // 38, so they go where it goes.
        foreach ((int seat, string animal) in s_crew.Index())
            boat.AddIcon("avatars/" + animal, 140f, new Vector2(-262f + (seat * 150f), -58f)).Transform.AddIcon("avatars/frame", 140f);
    }
}

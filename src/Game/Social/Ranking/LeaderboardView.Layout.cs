/*
 * Builds the leaderboard page in code and fills the fields that the rest of LeaderboardView works
 * with. Add puts the header and a body on the page, then Build lays out the tabs, the list, the
 * arrows and two notices. BuildList makes the scrolling grid and, over it, the player's own row
 * with the two marks at the edges. The order of adding counts, as later children lie over earlier
 * ones.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Ui;

namespace Tallbrook.Social.Ranking;

public sealed partial class LeaderboardView
{
    private const float TabsHeight = 150f;

    /// <summary>The chosen tab of the navigation bar stands out above it.</summary>
    private const float RaisedTabHeight = 20f;
    private const float RowGap = 14f;
    private const float BetweenNameAndLevel = 232f;

    /// <param name="bottom">How much of the page something else covers.</param>
    public static LeaderboardView Add(RectTransform page, float bottom)
    {
        page.AddPageHeader("Leaderboard", "ui/trophy");
        // The raised tab's 20 is added to what is covered below, so that the list ends above the
        // tab and not behind it.
        RectTransform body = page.AddArea("Leaderboard", new Padding(0f, 0f, Kit.PageHeaderHeight, bottom + RaisedTabHeight));
        return body.SceneObject.AddComponent<LeaderboardView>(view => view.Build(body));
    }

    private static Button AddArrow(Transform parent, string icon, Alignment edge, float y) =>
        parent.AddRoundButton(icon, size: 124f).Pin(edge, BetweenNameAndLevel, y);

    private void Build(RectTransform body)
    {
        // The ranking and the unlock notice hang from the body separately, through m_parent and
        // m_unlockInfoObject, so that one can be shown without the other.
        m_parent = body.AddArea("Content");
        RectTransform tabs = m_parent.AddRow(12f).Pin(Alignment.Top, 0f, -84f);
        m_leaderboardFilterButtons = [LeaderboardFilterButton.Add(tabs, LeaderboardFilter.World), LeaderboardFilterButton.Add(tabs, LeaderboardFilter.Country)];
        RectTransform list = m_parent.AddArea("List", new Padding(0f, 0f, TabsHeight, 0f));
        BuildList(list);
        RectTransform arrows = list.AddArea("Arrows");
        // One group holds both arrows, so they can be treated as a whole, apart from the list.
        m_arrows = arrows.SceneObject.AddComponent<CanvasGroup>();
        m_arrowUp = AddArrow(arrows, "ui/arrow_up", Alignment.Top, -ArrowAtEdge);
        m_arrowDown = AddArrow(arrows, "ui/arrow_down", Alignment.Bottom, ArrowAtEdge);
        Transform empty = list.AddNotice("notices/square", "No ranking has come yet", "Look again in a little while.").Picture;
        empty.AddIcon("ui/otter_afraid", 400f, new Vector2(0f, 72f));
        // The parent of the picture is the notice itself; switching off only the picture would
        // leave the rest of the notice standing.
        m_emptyInfoObject = empty.Parent!.SceneObject;
        m_emptyInfoObject.SetActive(false);

        (Transform podium, UiText unlock) = body.AddNotice("notices/square", "", "See how far the others have come.");
        podium.AddIcon("ui/otter_cheering", 400f, new Vector2(0f, 72f));
        podium.AddIcon("ui/lock", 130f, new Vector2(0f, -186f));
        m_comingSoonTexts = [unlock];
        m_unlockInfoObject = podium.Parent!.SceneObject;
    }

    private void BuildList(RectTransform list)
    {
        RectTransform view = list.AddArea("View");
        view.SceneObject.AddComponent<UiImage>(static ground => ground.Color = Color.Clear);
        view.SceneObject.AddComponent<RectMask>();
        RectTransform rows = view.AddRect("Rows", Vector2.Zero, Vector2.Zero).HangFromTop();
        view.SceneObject.AddComponent<ScrollView>(scroll => scroll.Content = rows);
        m_grid = view.SceneObject.AddComponent<ScrollGrid>(static grid => grid.Spacing = RowGap);

        // Half a row and one gap: 75 + 14 = 89. A row centred on either mark thus stays 14 away
        // from the edge of the view.
        const float Inset = (LeaderboardEntryView.Height / 2f) + RowGap;
        m_selfEntryTopRef = view.AddRect("Top", Vector2.Zero, Vector2.Zero).Pin(Alignment.Top, 0f, -Inset);
        m_selfEntryBottomRef = view.AddRect("Bottom", Vector2.Zero, Vector2.Zero).Pin(Alignment.Bottom, 0f, Inset);
        // Added after the rows, so it lies over them, and its cover paints the gap of 14 above and
        // below it.
        m_selfEntry = LeaderboardEntryView.Add(view, cover: RowGap);
        // Hidden until EnsureUserInLeaderboard has found the player in the list.
        m_selfEntry.SceneObject.SetActive(false);
        SoundingButton own = m_selfEntry.AsButton();
        // Only the last child shrinks when pressed, not the whole entry, so the cover keeps its
        // size and goes on hiding the rows behind.
        own.Shrinking = m_selfEntry.Transform.Children[^1];
        own.Clicked.Add(JumpToSelf);
    }
}

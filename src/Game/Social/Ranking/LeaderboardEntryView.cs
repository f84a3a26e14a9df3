/*
 * Draws one leaderboard row from a LeaderboardViewData. Add creates the entry and runs Build,
 * which makes the images and texts and keeps them in fields; SetData then fills them and can be
 * called again for another player. Every part that depends on the data is therefore set both ways,
 * on and off. Ranks 1 to 3 show a medal in place of the rank text, and players past the last level
 * get the league icon, which narrows the name.
 */
using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Ui;

namespace Tallbrook.Social.Ranking;

/// <summary>One row: a cell of the list, or the player's own that stays in sight.</summary>
public sealed class LeaderboardEntryView : ScrollGridCell
{
    public const float Height = 150f;

    private const float NameWidth = 520f;
    /// <summary>
    /// The name starts at x -220. At 520 wide it ends at 300, before the level tile that starts at
    /// 318 (400 - 82); at 334 it ends at 114, before the league plate that starts at 137 (222 -
    /// 85). Change these together with the positions in Build.
    /// </summary>
    private const float NameWidthBesideIcon = 334f;

    private UiImage m_bgImage = null!;
    private UiImage m_letterTile = null!;
    private UiImage m_ppBgImage = null!;
    private UiImage m_captainsLeagueBg = null!;
    /// <summary>
    /// The medal at index i belongs to rank i + 1, and the length also decides from which rank the
    /// number is shown.
    /// </summary>
    private SceneObject[] m_topThreeBadges = [];
    private UiText m_rankText = null!;
    private UiText m_nameText = null!;
    private UiText m_levelText = null!;
    private UiText m_progressionText = null!;
    private UiText m_ppText = null!;

    /// <summary>A player past this level is shown with his progress in the league.</summary>
    public int LastLevelBeforeLeague { get; set; } = 200;

    public Color CurrentProfileColor { get; set; } = new(0.76f, 1.02f, 0.36f);

    public Sprite NormalFrame { get; set; } = Kit.GetSprite("ui/letter_frame");

    public Sprite PremiumFrame { get; set; } = Kit.GetSprite("ui/letter_frame_gold");

    /// <summary>Whether it shows the player.</summary>
    public bool SelfEntry { get; private set; }

    public void SetData(LeaderboardViewData data)
    {
        SetDataInternal(data);
        SetStatusOfCaptainsLeagueIcon(data);
    }

    public void SetDataInternal(LeaderboardViewData data)
    {
        SelfEntry = data.IsCurrentUser;
        // White takes the highlight off again when the view goes from the player to someone else.
        m_bgImage.Color = SelfEntry ? CurrentProfileColor : Color.White;
        // With three medals, rank 3 hides the number and rank 4 shows it. Rank 0 would show
        // neither number nor medal.
        m_rankText.Enabled = data.Rank > m_topThreeBadges.Length;
        m_rankText.SetText(data.Rank);
        UpdateTopThreeBadges(data.Rank);
        m_nameText.Text = data.UserName ?? "";
        m_levelText.SetText(data.Level);
        m_progressionText.SetText(data.Progression);
        // The tile shows the first letter in upper case, so "ann" gives "A". A null or empty name
        // gives an empty span, which clears the letter of the player shown before.
        ReadOnlySpan<char> letter = data.UserName is [char first, ..] ? [char.ToUpperInvariant(first)] : [];
        m_ppText.Layout.SetText(letter);
        m_letterTile.Color = Avatars.GetLetterColor(data.UserName);
        m_ppBgImage.Sprite = data.HasPremiumPass ? PremiumFrame : NormalFrame;
    }

    /// <summary>Where the icon isn't shown, the name takes its room.</summary>
    public void SetStatusOfCaptainsLeagueIcon(LeaderboardViewData data)
    {
        // The last level itself is not yet the league: with 200 levels, a player at 200 has no
        // icon and one at 201 has it.
        bool isInLeague = data.Level > LastLevelBeforeLeague;
        // The helm and the points are children of this plate, so they appear and vanish with it.
        m_captainsLeagueBg.SceneObject.SetActive(isInLeague);
        m_nameText.RectTransform.SizeDelta = m_nameText.RectTransform.SizeDelta with { X = isInLeague ? NameWidthBesideIcon : NameWidth };
    }

    public void UpdateTopThreeBadges(int rank)
    {
        // Goes through all the medals, not just the matching one, so that the medal of an earlier
        // rank is switched off.
        for (int i = 0; i < m_topThreeBadges.Length; i++)
            m_topThreeBadges[i].SetActive(rank == i + 1);
    }

    /// <param name="cover">So much above and below the row is painted like the page, which hides what scrolls by there.</param>
    internal static LeaderboardEntryView Add(Transform parent, float cover = 0f)
    {
        // The cover counts twice, above and below: a cover of 14 makes the entry 150 + 28 = 178
        // high, while the row inside keeps its own height.
        RectTransform root = parent.AddRect("Entry", Vector2.Zero, new Vector2(Canvas.ReferenceWidth, Height + (2f * cover)));
        if (cover > 0f)
            root.AddFill(Kit.PageBlue);
        return root.SceneObject.AddComponent<LeaderboardEntryView>(view =>
        {
            // Replaces the default of 200 with the number of levels that the game has, so the
            // league starts after the real last level.
            view.LastLevelBeforeLeague = RuntimeLevelDatabase.Instance.GetLevelCount(null);
            view.Build(root.AddListRow());
        });
    }

    private static SceneObject AddMedal(Transform row, string metal, int rank)
    {
        UiImage medal = row.AddIcon($"ui/medal_{metal}", 132f, new Vector2(-428f, 2f));
        // The medal carries its own number, which is why the rank text can be hidden beside it.
        medal.Transform.AddText($"{rank}", TextLook.Number, new Vector2(0f, 14f), 80f);
        return medal.SceneObject;
    }

    /// <summary>All pictures come before all texts, so that a row is two draws.</summary>
    private void Build(UiImage ground)
    {
        Transform row = ground.Transform;
        Vector2 tile = new(-296f, 5f);
        m_bgImage = ground;
        m_letterTile = row.AddImage("ui/rounded", tile, new Vector2(92f));
        m_ppBgImage = row.AddImage("ui/letter_frame", tile, new Vector2(100f));
        row.AddImage("ui/rounded", new Vector2(400f, 5f), new Vector2(164f, 104f)).Color = TextLook.Brown.WithAlpha(0.12f);
        m_captainsLeagueBg = row.AddImage("ui/rounded", new Vector2(222f, 5f), new Vector2(170f, 76f));
        m_captainsLeagueBg.Color = Color.FromHex("#d9c2ff");
        m_captainsLeagueBg.Transform.AddIcon("ui/helm", 84f, new Vector2(-70f, 0f));
        m_progressionText = m_captainsLeagueBg.Transform.AddText("", TextLook.Number.Sized(40f), new Vector2(24f, 0f), 100f);
        // The order must be first, second, third, since UpdateTopThreeBadges goes by the index.
        m_topThreeBadges = [AddMedal(row, "gold", 1), AddMedal(row, "silver", 2), AddMedal(row, "bronze", 3)];
        m_rankText = row.AddText("", TextLook.Number, new Vector2(-428f, 5f), 124f);
        m_ppText = row.AddText("", TextLook.Number with { Color = Color.White }, tile, 80f);
        m_nameText = row.AddText("", TextLook.Number.Sized(48f), new Vector2(-220f, 5f), NameWidth);
        // With the pivot on the left edge, the start of the name stays put when its width switches
        // between the two values.
        m_nameText.RectTransform.Pivot = new Vector2(0f, 0.5f);
        m_nameText.Alignment = Alignment.Left;
        // Names are the players' own text, so markup in them is to be shown as plain characters
        // and not applied.
        m_nameText.Layout.IsRich = m_ppText.Layout.IsRich = false;
        row.AddText("Level", TextLook.Small.Sized(26f), new Vector2(400f, 34f), 140f).Color = TextLook.Brown.WithAlpha(0.7f);
        m_levelText = row.AddText("", TextLook.Number.Sized(52f), new Vector2(400f, -10f), 140f);
    }
}

/*
 * Gives the leaderboard its tabs and remembers which one was chosen. A click saves the tab's
 * filter in Config and then raises the static OnFilterChanged; each tab finds out whether it is
 * the chosen one by comparing its filter with SavedFilter. Add fills the private fields, which
 * OnEnabled needs for hooking up the click and setting the label.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Ui;

namespace Tallbrook.Social.Ranking;

/// <summary>
/// The numbers are saved in Config, with 0 as the default there, so a new order would change what a
/// saved choice means.
/// </summary>
public enum LeaderboardFilter
{
    World,
    Country,

    /// <summary>Has no tab until there are teams.</summary>
    Teams,
}

/// <summary>A tab of the leaderboard. The choice is saved.</summary>
public sealed class LeaderboardFilterButton : Component
{
    private const string FilterKey = "LeaderboardFilter";

    private LeaderboardFilter m_leaderboardFilter;
    private UiImage m_image = null!;
    private Button m_button = null!;
    private UiText m_text = null!;

    public static event Action<LeaderboardFilter>? OnFilterChanged;

    /// <summary>
    /// Anything but Country reads as World, so a saved 2 (Teams), which has no tab, still leaves
    /// one tab selected.
    /// </summary>
    public static LeaderboardFilter SavedFilter =>
        Config.Get(FilterKey, 0) == (int)LeaderboardFilter.Country ? LeaderboardFilter.Country : LeaderboardFilter.World;

    public void OnClicked()
    {
        // Saved before the event goes out, so that listeners reading SavedFilter or calling
        // RefreshVisuals get the new choice.
        Config.Set(FilterKey, (int)m_leaderboardFilter);
        OnFilterChanged?.Invoke(m_leaderboardFilter);
    }

    /// <summary>
    /// Redraws this tab alone. After a change the tab that was left needs the call as well, or both
    /// look selected.
    /// </summary>
    public void RefreshVisuals()
    {
        bool isSelected = SavedFilter == m_leaderboardFilter;
        m_image.Sprite = Kit.GetSprite(isSelected ? "ui/tab_on" : "ui/tab_off");
        m_text.Color = m_text.Color.WithAlpha(isSelected ? 1f : 0.8f);
    }

    internal static LeaderboardFilterButton Add(Transform row, LeaderboardFilter filter)
    {
        UiImage slab = row.AddImage("ui/tab_off", default, new Vector2(334f, 110f));
        slab.SceneObject.Name = filter.ToString();
        Button button = slab.AsButton();
        UiText label = slab.Transform.AddText("", TextLook.Label, width: 286f);
        return slab.SceneObject.AddComponent<LeaderboardFilterButton>(b =>
        {
            b.m_leaderboardFilter = filter;
            b.m_image = slab;
            b.m_button = button;
            b.m_text = label;
        });
    }

    protected override void OnEnabled()
    {
        m_button.Clicked.Add(OnClicked);
        m_text.Text = m_leaderboardFilter.ToString();
        RefreshVisuals();
    }

    protected override void OnDisabled() => m_button.Clicked.Remove(OnClicked);
}

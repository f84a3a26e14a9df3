/*
 * Builds the display around the board: a top bar with moves, goals and settings, and a lower bar
 * with tools and the travel button. BuildLayout makes the canvas and both bars, and keeps in
 * fields the parts that change later. Presses go straight to the board, the town or the audio. The
 * board and the town must exist before BuildLayout, because Shuffle and TravelOn are bound to them
 * while the buttons are made.
 */
using System.Numerics;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;

namespace Tallbrook.App.Toybox;

internal sealed partial class ToyGame
{
    private const float BarHeight = 228f;

    private UiText m_movesNumber = null!;
    private GoalPlate[] m_goals = [];
    private ToyTool[] m_tools = [];
    private TimelinePlayer m_settings = null!;

    private void BuildLayout()
    {
        Transform canvas = UiParts.AddCanvas("Hud", ViewCamera.Main).Transform;
        BuildTopBar(canvas);
        BuildToolBar(canvas);
    }

    /// <summary>
    /// Sets the number and its text together; changing m_moves alone would leave the badge with the
    /// old number.
    /// </summary>
    private void ShowMoves(int moves)
    {
        m_moves = moves;
        m_movesNumber.SetText(moves);
    }

    private void BuildTopBar(Transform canvas)
    {
        // Taller views leave more room above the bar too.
        RectTransform bar = AddBar(canvas, 1081f);
        // Both anchors meet in one point, so the bar keeps its own size and moves with the height
        // of the view.
        bar.AnchorMin = bar.AnchorMax = new Vector2(0.5f, 0.92f);
        bar.AnchoredPosition = new Vector2(0f, 24f);

        UiImage badge = bar.AddImage("ui/moves_badge", new Vector2(-398f, 2f));
        m_movesNumber = badge.Transform.AddText("", new Vector2(0f, 4f), 108f, UiParts.OnBlue);

        RectTransform goals = bar.AddRect("Goals", new Vector2(30f, 2f), new Vector2(600f, 168f));
        AddRow(goals, 20f);
        // Each plate is added at zero; the row's layout group spreads them out.
        m_goals = [GoalPlate.Add(goals), GoalPlate.Add(goals), GoalPlate.Add(goals)];

        BuildSettings(bar);
        Button gear = bar.AddButton("button_blue", new Vector2(424f, 2f), new Vector2(140f, 140f));
        gear.Content!.AddImage("ui/gear", new Vector2(0f, 7f), 0.8f);
        gear.Clicked.Add(ToggleSettings);
    }

    /// <summary>Two switches that hang below the gear while they are wanted.</summary>
    private void BuildSettings(Transform bar)
    {
        // The upper edge is at -258 + 165 = -93, which leaves 25 units below the gear's lower edge
        // at 2 - 70 = -68.
        UiImage panel = bar.AddImage("ui/panel", new Vector2(424f, -258f), new Vector2(190f, 330f));
        m_settings = panel.SceneObject.AddComponent<TimelinePlayer>(p => p.Clip = EngineHost.Current.Assets.Get<AnimationClip>("pop"));
        panel.SceneObject.SetActive(false);
        AddSwitch(panel.Transform, new Vector2(0f, 68f), "sound", isOn => EngineHost.Current.Audio.Volume = isOn ? 1f : 0f);
        // The music is looked up at the press, so it may be set after the layout is built.
        AddSwitch(panel.Transform, new Vector2(0f, -72f), "music", isOn => m_music.Mute = !isOn);
    }

    private void ToggleSettings()
    {
        m_settings.SceneObject.SetActive(!m_settings.SceneObject.ActiveSelf);
        // Asked after the toggle, so it goes by the panel's new state.
        if (m_settings.IsRunning)
            m_settings.Play();
    }

    private void BuildToolBar(Transform canvas)
    {
        RectTransform bar = AddBar(canvas, 1019f);
        bar.AnchorMin = bar.AnchorMax = new Vector2(0.5f, 0.08f);
        bar.AnchoredPosition = new Vector2(0f, -12f);

        RectTransform row = bar.AddRect("Tools", new Vector2(0f, 0f), new Vector2(1000f, 172f));
        AddRow(row, 12f);
        m_tools =
        [
            new ToyTool(row, "hammer", () => m_board.PopAround(RandomInside(), RandomInside())),
            new ToyTool(row, "train", () => m_board.PopRow(Random.Shared.Next(ToyBoard.Size))),
            new ToyTool(row, "hydrant", () => m_board.PopColumn(Random.Shared.Next(ToyBoard.Size))),
            new ToyTool(row, "swap", m_board.Shuffle),
        ];
        // Stands in the same row as the tools, so the layout group places it after them.
        Button travel = row.AddButton("button_green", Vector2.Zero, new Vector2(178f, 172f));
        travel.Content!.AddImage("ui/zeplin", new Vector2(0f, 8f));
        travel.Clicked.Add(m_town.TravelOn);

        // The upper bound is left out, so this gives 1 to 7 on a board of 9. PopAround reaches one
        // cell to each side without checking, and so stays within 0 to 8.
        static int RandomInside() => Random.Shared.Next(1, ToyBoard.Size - 1);
    }

    private static RectTransform AddBar(Transform canvas, float width)
    {
        Vector2 size = new(width, BarHeight);
        RectTransform bar = canvas.AddRect("Bar", Vector2.Zero, size);
        bar.AddShadow(size, reach: 18f, drop: 10f);
        bar.AddImage("ui/panel", Vector2.Zero, size);
        return bar;
    }

    private static void AddRow(RectTransform rect, float spacing) => rect.SceneObject.AddComponent<HorizontalLayoutGroup>(g =>
    {
        g.Spacing = spacing;
        g.Alignment = Alignment.Center;
    });

    private static void AddSwitch(Transform parent, Vector2 place, string icon, Action<bool> set)
    {
        Button button = parent.AddButton("button_blue", place, new Vector2(130f, 130f));
        UiImage image = button.Content!.AddImage("ui/" + icon, new Vector2(0f, 7f), 0.8f);
        // The switch starts as on without calling set, so what it controls must be on already.
        // Each switch has its own flag, which lives as long as the click handler.
        bool isOn = true;
        button.Clicked.Add(() =>
        {
            isOn = !isOn;
            // Needs two sprites for each icon, such as "ui/sound" and "ui/sound_off".
            image.Sprite = EngineHost.Current.Assets.Get<Sprite>(isOn ? "ui/" + icon : $"ui/{icon}_off");
            set(isOn);
        });
    }
}

using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui.Events;

namespace Tallbrook.Board.Flow;

/// <summary>The row of goals above the board.</summary>
public sealed class GoalViewManager :
    BoardSceneComponent<GoalViewManager>,
    IEventHandler<LevelSuccessWithMovesLeftEvent>,
    IEventHandler<InitializationCompletedEvent>,
    IEventHandler<SessionStartRequest>
{
    /// <summary>The size from which a new title grows.</summary>
    private const float NewTitleScale = 0.2f;

    private int[] m_counters = [];

    public IReadOnlyList<GoalSlot> Slots { get; set; } = [];

    /// <summary>The distances between neighbours by the number of goals. The last one holds for larger numbers too.</summary>
    public IReadOnlyList<float> Spacings { get; set; } = [100f, 128f, 120f, 100f];

    /// <summary>The sizes of the slots by the number of goals.</summary>
    public IReadOnlyList<float> Scales { get; set; } = [1f, 1f, 1f, 1f];

    /// <summary>The longer side of the icons.</summary>
    public float IconSize { get; set; }

    public UiText Title { get; set; } = null!;

    /// <summary>The seconds in which a new title grows.</summary>
    public float TextChangeDuration { get; set; } = 0.3f;

    public JTEase TextChangeEase { get; set; } = JTEase.InBack;

    /// <summary>Holds the slots.</summary>
    public SceneObject Layout { get; set; } = null!;

    /// <summary>Shows so many slots in the middle of the row, none of them as done.</summary>
    public void SetGoalCount(int count)
    {
        for (int i = 0; i < Slots.Count; i++)
        {
            GoalSlot slot = Slots[i];
            slot.Node.SceneObject.SetActive(i < count);
            slot.Counter.Enabled = true;
            slot.Checkmark.Enabled = false;
            if (count == 0)
                continue;
            slot.Node.LocalScale = new Vector3(Scales[count - 1]);
            float spacing = Spacings[Math.Min(count, Spacings.Count) - 1];
            slot.Node.LocalPosition = new Vector3(spacing * (i - ((count - 1) * 0.5f)), 0f, 0f);
        }
    }

    public void SetIcon(int index, Sprite? icon)
    {
        UiImage image = Slots[index].Icon;
        image.Sprite = icon;
        Vector2 size = image.NativeSize;
        image.RectTransform.SetSize(size * (IconSize / Math.Max(Math.Max(size.X, size.Y), 1f)));
    }

    /// <summary>A goal that was done once stays so until the next <see cref="SetGoalCount"/>.</summary>
    /// <param name="isBlocked">Whether the items can't be collected yet.</param>
    public void SetCounter(int index, int counter, bool isBlocked)
    {
        m_counters[index] = counter;
        GoalSlot slot = Slots[index];
        if (counter > 0 || isBlocked)
        {
            slot.Counter.SetText(counter);
            return;
        }

        slot.Counter.Enabled = false;
        slot.Checkmark.Enabled = true;
    }

    [PublicAPI]
    public void DecrementCounter(int index, bool isBlocked) => SetCounter(index, m_counters[index] - 1, isBlocked);

    public Transform GetGoalTransform(int index) => Slots[index].Node;

    public Vector3 GetPosition(int index) => GetGoalTransform(index).Position;

    public RectTransform GetGoalContainer() => SceneObject.RectTransform;

    public void OnEventReceived(ref LevelSuccessWithMovesLeftEvent evt)
    {
        Title.Text = "Rewards";
        Title.Transform.LocalScale = new Vector3(NewTitleScale);
        Title.Transform.JTScale(Vector3.One, TextChangeDuration, TextChangeEase);
    }

    public void OnEventReceived(ref InitializationCompletedEvent evt) =>
        GameSession.Current?.EventManager.AddListener<LevelSuccessWithMovesLeftEvent>(this);

    public void OnEventReceived(ref SessionStartRequest evt)
    {
        Title.Text = "Goals";
        Title.Transform.LocalScale = Vector3.One;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        m_counters = new int[Slots.Count];
        this.Listen<InitializationCompletedEvent>();
        this.Listen<SessionStartRequest>();
    }
}

/*
 * Shows one opponent in the list, with name, age, border and either a check mark or a button to
 * choose him. A click only tells AttackDataManager; the row keeps no selected flag of its own.
 * Enabled rows listen for OpponentSelectionChangedEvent and redraw from the manager's data, so the
 * old choice loses its mark as the new one gains it. Add builds the row as the random opponent,
 * and SetOpponentData turns it into somebody particular.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Meta.Events;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

/// <summary>The row of somebody whom the player can choose for his next attack.</summary>
public class OpponentViewSimple : Component, IEventHandler<OpponentSelectionChangedEvent>
{
    /// <summary>
    /// Three shields still get the teal border, four the violet one.
    /// </summary>
    private const int MostPlainShields = 3;

    private SceneObject m_selectedVisual = null!;
    private UiImage m_ppBorderImage = null!;
    private UiText m_userNameText = null!;
    private UiText m_ppUserNameText = null!;
    private UiText m_dayInfoText = null!;

    /// <summary>They stand for the name and the initial of somebody who has none.</summary>
    private UiImage[] m_globes = [];

    public Button RevengeButton => HighlightableButton.Button;

    public HighlightableButton HighlightableButton { get; private set; } = null!;

    /// <summary>Until it is given somebody, the row stands for a random opponent.</summary>
    public string OpponentId { get; private set; } = AttackDataManager.RandomOpponentId;

    /// <summary>
    /// The blank check also keeps the slice from throwing on an empty name. "anna" gives "A",
    /// whatever the device's language.
    /// </summary>
    public static string GetInitial(string? userName) => string.IsNullOrWhiteSpace(userName) ? "?" : userName[..1].ToUpperInvariant();

    /// <summary>
    /// Names the largest whole unit and drops the rest: 47 hours give "1 day", 90 minutes "1 hour".
    /// Less than a minute, or a negative span from a clock that was set back, gives "1 minute".
    /// </summary>
    public static string GetDayInfo(TimeSpan timeSpan)
    {
        (int count, string unit) = timeSpan.Days >= 1 ? (timeSpan.Days, "day")
            : timeSpan.Hours >= 1 ? (timeSpan.Hours, "hour")
            : (Math.Max(timeSpan.Minutes, 1), "minute");
        return count == 1 ? $"1 {unit}" : $"{count} {unit}s";
    }

    public void SetOpponentData(OpponentData data)
    {
        // Must come first, because SetVisuals tells the random row by OpponentId and not by the
        // data.
        OpponentId = data.Id;
        SetVisuals(data);
    }

    public void RefreshVisuals() => SetVisuals(AttackDataManager.Get().GetOpponentData(OpponentId));

    public virtual void SetVisuals(OpponentData data)
    {
        SetPPBorder(data.ShieldCount > MostPlainShields);
        bool isRandom = OpponentId == AttackDataManager.RandomOpponentId;
        // The random row keeps the texts that Add gave it.
        if (!isRandom)
        {
            bool hasName = !string.IsNullOrWhiteSpace(data.UserName);
            (m_userNameText.Text, m_ppUserNameText.Text) = hasName ? (data.UserName, GetInitial(data.UserName)) : ("", "");
            ShowGlobes(!hasName);
            m_dayInfoText.Text = GetDayInfo(TimeSpan.FromMilliseconds(TimeUtility.UnixMilliseconds - data.CreationDateMs));
        }

        // A revenge row whose data has no IsAttackSuccess shows neither mark nor button, so it
        // can't be chosen from here.
        bool canBeChosen = isRandom || data.IsAttackSuccess;

        // The tutorials select opponents who are on no list.
        bool isSelected = isRandom ? !AttackDataManager.Get().IsRevengeSelected() : AttackDataManager.IsSelectedOpponent(OpponentId);
        m_selectedVisual.SetActive(canBeChosen && isSelected);
        RevengeButton.SceneObject.SetActive(canBeChosen && !isSelected);
    }

    public void SetPPBorder(bool isPremium) => m_ppBorderImage.Sprite = Kit.GetSprite(isPremium ? "ui/medallion_violet" : "ui/medallion_teal");

    public void OnEventReceived(ref OpponentSelectionChangedEvent evt) => RefreshVisuals();

    internal static T Add<T>(Transform parent, string action)
        where T : OpponentViewSimple, new()
    {
        Transform row = parent.AddListRow(width: 880f).Transform;
        UiImage border = row.AddIcon("ui/medallion_teal", 104f, new Vector2(-360f, 4f));
        UiText initial = border.Transform.AddText("?", TextLook.Label, width: 70f);
        UiText name = row.AddText("Random city", TextLook.Heading.Sized(44f), new Vector2(-75f, 24f), 420f);
        UiText age = row.AddText("Try your luck", TextLook.Small, new Vector2(-75f, -24f), 420f);
        name.Alignment = age.Alignment = Alignment.Left;
        // Mark and button share this place, which works because SetVisuals shows at most one of
        // them.
        RectTransform choice = row.AddRect("Choice", new Vector2(285f, 4f), Vector2.Zero);
        HighlightableButton button = HighlightableButton.Add(choice.AddButton(action, Hue.Blue, Kit.SmallButton));
        SceneObject mark = choice.AddIcon("ui/check", 90f).SceneObject;
        T view = row.SceneObject.AddComponent<T>(v =>
        {
            v.m_ppBorderImage = border;
            v.m_ppUserNameText = initial;
            v.m_userNameText = name;
            v.m_dayInfoText = age;
            v.HighlightableButton = button;
            v.m_selectedVisual = mark;
        });
        // Assigned after the component exists; until then the array is empty and ShowGlobes does
        // nothing.
        view.m_globes = [border.Transform.AddIcon("attacks/globe", 70f), name.Transform.AddIcon("attacks/globe", 48f, new Vector2(-186f, 0f))];
        view.ShowGlobes(false);
        // Reads the id at the click, not now, so the button follows a later SetOpponentData.
        view.RevengeButton.Clicked.Add(() => AttackDataManager.SelectOpponent(view.OpponentId));
        return view;
    }

    /// <summary>
    /// Paired with OnDisabled, so a hidden or destroyed row isn't called. Changes made meanwhile
    /// are missed, and enabling alone doesn't redraw.
    /// </summary>
    protected override void OnEnabled() => EventManager.Global.AddListener<OpponentSelectionChangedEvent>(this);

    protected override void OnDisabled() => EventManager.Global.RemoveListener<OpponentSelectionChangedEvent>(this);

    private void ShowGlobes(bool isShown) => Array.ForEach(m_globes, globe => globe.Enabled = isShown);
}

/*
 * Keeps an on/off state and shows it by switching the mark object. Clicks go through IsOn, which
 * stores the state, updates the mark and then raises ValueChanged, while SetIsOnWithoutNotify
 * skips the event.
 */
using System.Numerics;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Ui;

/// <summary>Is on or off and changes with every click.</summary>
public sealed class Toggle : Component, IPointerHandler
{
    private bool m_isOn;

    public DesignerEvent<bool> ValueChanged { get; } = new();

    public bool IsInteractable { get; set; } = true;

    /// <summary>Active while the toggle is on.</summary>
    public SceneObject? Mark { get; set; }

    public bool IsOn
    {
        get => m_isOn;
        set
        {
            if (m_isOn == value)
                return;
            // Comes before the event, so listeners already see the new state and mark.
            SetIsOnWithoutNotify(value);
            ValueChanged.Invoke(value);
        }
    }

    public void SetIsOnWithoutNotify(bool isOn)
    {
        m_isOn = isOn;
        Mark?.SetActive(isOn);
    }

    void IPointerHandler.OnPointerClick(Vector2 pixel)
    {
        // Holds back clicks only; code can still set IsOn.
        if (IsInteractable && IsRunning && CanvasGroup.IsInteractableAt(Transform))
            IsOn = !IsOn;
    }

    /// <summary>
    /// Brings the mark in line with the starting state, even if that was never set.
    /// </summary>
    protected override void OnCreated() => Mark?.SetActive(m_isOn);
}

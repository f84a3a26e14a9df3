using System.Collections;
using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Meta;

/// <summary>A button whose click a tutorial can wait for.</summary>
public sealed class HighlightableButton : HighlightableItem
{
    private const float ArrowGap = 10f;

    private bool m_isButtonClicked;

    public Button Button { get; private set; } = null!;

    /// <summary>The button is there only while it is in front.</summary>
    [Designer]
    public bool ChangeButtonVisibilityOnHighlight { get; set; }

    /// <summary>Arrows point at the button's upper edge.</summary>
    /// <param name="inner">Buttons inside it that do the same.</param>
    public static HighlightableButton Add(Button button, params Button[] inner)
    {
        Vector3 top = new(0f, (button.SceneObject.RectTransform.SizeDelta.Y / 2f) + ArrowGap, 0f);
        HighlightableButton item = button.SceneObject.AddComponent<HighlightableButton>(h =>
        {
            h.Button = button;
            h.ArrowOffset = top;
        });
        foreach (Button source in inner.Append(button))
            source.Clicked.Add(() => item.m_isButtonClicked = true);
        return item;
    }

    public override void BringToFront()
    {
        if (ChangeButtonVisibilityOnHighlight)
            ShowButton();
        base.BringToFront();
    }

    public override void SendToBack()
    {
        if (ChangeButtonVisibilityOnHighlight)
            HideButton();
        base.SendToBack();
    }

    public void ShowButton() => Button.SceneObject.SetActive(true);

    public void HideButton() => Button.SceneObject.SetActive(false);

    /// <summary>A click that nobody has waited for yet ends it at once.</summary>
    [PublicAPI]
    public async Promise WaitForClick()
    {
        while (!m_isButtonClicked)
            await Promise.Yield();
        m_isButtonClicked = false;
    }

    /// <summary>Only a click from now on ends it.</summary>
    public Routine WaitForClickCoroutine(Component host) => host.StartRoutine(WaitForNextClick());

    private IEnumerator WaitForNextClick()
    {
        m_isButtonClicked = false;
        while (!m_isButtonClicked)
            yield return null;
        m_isButtonClicked = false;
    }
}

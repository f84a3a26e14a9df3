/*
 * Puts the object's text on the clipboard and turns it green for half a second. Copy doesn't wait
 * for the flash, so several can overlap, and they share one counter and one saved colour.
 */
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;

namespace Tallbrook.Framework.Render;

/// <summary>Lets a button copy the text on its object, which flashes to say so.</summary>
public sealed class CopyUITextContent : Component
{
    private const float FlashSeconds = 0.5f;

    private static readonly Color s_flashColor = new(0f, 1f, 0f);

    private Color m_color;
    private int m_flashCount;

    public void Copy()
    {
        if (SceneObject.GetComponent<UiText>() is not { } text)
            return;
        EngineHost.Current.Platform.ClipboardText = text.Text;
        AnimateAsync(text).Forget();
    }

    private async Promise AnimateAsync(UiText text)
    {
        // Only the first of overlapping flashes saves the colour, since a later one would save the
        // green.
        if (m_flashCount++ == 0)
            m_color = text.Color;
        text.Color = s_flashColor;
        await Promise.Wait(FlashSeconds);
        if (--m_flashCount == 0)
            text.Color = m_color;
    }
}

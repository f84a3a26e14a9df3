/*
 * Carries the opened popup to whoever handles the event; only the consumed flag can change after
 * construction.
 */
using JetBrains.Annotations;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;

namespace Tallbrook.Ui.Events;

/// <summary>A popup has opened.</summary>
[PublicAPI]
public struct OnPopupEnterEvent(Popup popup) : IEvent
{
    public bool IsConsumed { get; set; }

    public Popup Popup { get; } = popup;
}

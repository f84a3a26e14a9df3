/*
 * Formats a number of seconds into a text with a pooled builder, and binds itself in a container
 * so that callers can reach it as an ITimerView.
 */
using System.Text;
using JetBrains.Annotations;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;

namespace Tallbrook.Ui;

public interface ITimerView
{
    [PublicAPI]
    void SetTime(int seconds);
}

/// <summary>Shows minutes and seconds, and is its scene's <see cref="ITimerView"/>.</summary>
public sealed class LevelTimerView : Component, ITimerView
{
    public DependencyContainerSO Container { get; set; } = null!;

    public UiText Text { get; set; } = null!;

    public void SetTime(int seconds)
    {
        StringBuilder builder = StringBuilderPool.Get();
        Text.SetText(builder.AppendFastMinSec(seconds));
        StringBuilderPool.ClearAndRelease(builder);
    }

    /// <summary>
    /// Container must be set before the start; until then this view is not bound.
    /// </summary>
    protected override void OnStart() => Container.Bind<ITimerView>(this);
}

using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Ui;

/// <summary>
/// A text that shows an integer variable. While a reward flies towards it, it is detached, so that the number goes up when
/// the reward lands and not when it is granted.
/// </summary>
public sealed class CounterText : Component
{
    private bool m_isDetached;
    private int m_runs;
    private int m_shown;

    public IntObserver Observer { get; private set; } = null!;

    public TextConsumer Consumer { get; private set; } = null!;

    public static CounterText Add(UiText text, IntVariable variable, string prefix = "")
    {
        TextConsumer consumer = text.SceneObject.AddComponent<TextConsumer>(c => (c.Text, c.Prefix) = (text, prefix));
        return Of(text.SceneObject.AddComponent<IntObserver>(o => (o.Variable, o.Consumers) = (variable, [consumer])), consumer)!;
    }

    /// <summary>The one counter that they make up, or null where either is missing.</summary>
    public static CounterText? Of(IntObserver? observer, TextConsumer? consumer)
    {
        if (!observer.Exists() || !consumer.Exists())
            return null;
        SceneObject root = consumer.SceneObject;
        return root.GetComponent<CounterText>() ?? root.AddComponent<CounterText>(c => (c.Observer, c.Consumer) = (observer, consumer));
    }

    /// <summary>The text stays as it is, whatever the variable does.</summary>
    public void Detach()
    {
        m_isDetached = true;
        Refresh();
    }

    /// <summary>Shows the variable again, once no run is under way.</summary>
    public void Attach()
    {
        m_isDetached = false;
        Refresh();
    }

    public void Show(int value) => Consumer.Consume(value);

    /// <summary>Counts from one number to the other, whatever the variable does. Runs that overlap add up.</summary>
    public TweenHandle RunUp(int from, int to, float seconds, JTEase ease = JTEase.Linear)
    {
        if (m_runs++ == 0)
            m_shown = from;
        Refresh();
        Show(m_shown);
        int reached = from;
        return JobTweenExt.JTFloat(from, to, seconds, ease, (_, value) =>
        {
            m_shown += (int)value - reached;
            reached = (int)value;
            Show(m_shown);
        }).OnKilled(this, static counter =>
        {
            counter.m_runs--;
            counter.Refresh();
        });
    }

    private void Refresh()
    {
        Observer.Consumers = [.. Observer.Consumers.Where(other => other != Consumer)];
        if (m_isDetached || m_runs > 0)
            return;
        Observer.Consumers = [.. Observer.Consumers, Consumer];
        if (Observer.Variable is { } variable)
            Show(variable.Value);
    }
}

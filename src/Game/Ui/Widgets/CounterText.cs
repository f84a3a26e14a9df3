using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Ui;

/// <summary>
/// A text that shows an integer variable. While a reward flies towards it, it is detached, so that the number goes up when
/// the reward lands and not when it is granted.
/// </summary>
public sealed class CounterText(IntObserver observer, TextConsumer consumer)
{
    private TweenHandle m_run;

    public IntObserver Observer => observer;

    public TextConsumer Consumer => consumer;

    public bool IsAttached => observer.Consumers.Contains(consumer);

    public static CounterText Add(UiText text, IntVariable variable, string prefix = "")
    {
        TextConsumer consumer = text.SceneObject.AddComponent<TextConsumer>(c => (c.Text, c.Prefix) = (text, prefix));
        return new CounterText(text.SceneObject.AddComponent<IntObserver>(o => (o.Variable, o.Consumers) = (variable, [consumer])), consumer);
    }

    /// <summary>The text stays as it is, whatever the variable does.</summary>
    public void Detach() => observer.Consumers = [.. observer.Consumers.Where(other => other != consumer)];

    /// <summary>Ends a run and shows the variable again.</summary>
    public void Attach()
    {
        m_run.Kill();
        if (!IsAttached)
            observer.Consumers = [.. observer.Consumers, consumer];
        if (observer.Variable is { } variable)
            Show(variable.Value);
    }

    public void Show(int value) => consumer.Consume(value);

    /// <summary>Detaches, counts from one number to the other, and attaches at the end.</summary>
    public TweenHandle RunUp(int from, int to, float seconds, JTEase ease = JTEase.Linear)
    {
        m_run.Kill();
        Detach();
        Show(from);
        return m_run = JobTweenExt.JTInteger(from, to, seconds, ease, Show).OnCompleted(this, static counter =>
        {
            counter.m_run = default;
            counter.Attach();
        });
    }
}

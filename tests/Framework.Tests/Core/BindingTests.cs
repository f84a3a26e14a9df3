/*
 * Checks the components that tie variables to the interface: observers that pass values on to
 * consumers, and bindings that link a slider or a toggle with a variable in both directions. Each
 * test puts the components on one shared node, sets them up in the AddComponent callback, then
 * changes a variable or a control and reads the other side. Values cross over at once, since no
 * test here runs a frame in between.
 */
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Tests.Core;

public sealed class BindingTests : IDisposable
{
    /// <summary>
    /// Field initializers run from top to bottom, so the host exists before the node is created.
    /// </summary>
    private readonly HeadlessHost m_host = new();
    private readonly SceneObject m_node = new("node", isRect: true);

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void Observers_hand_every_value_to_their_consumers_while_they_are_enabled()
    {
        IntVariable level = new() { Name = "level" };
        BoolVariable isMuted = new() { Name = "muted" };
        UiText text = m_node.AddComponent<UiText>();
        TextConsumer consumer = m_node.AddComponent<TextConsumer>(c =>
        {
            c.Text = text;
            c.Prefix = "x";
            c.WholeDigits = 3;
        });
        SceneObject music = new("music");
        List<float> modified = [];
        IntObserver observer = m_node.AddComponent<IntObserver>(o =>
        {
            o.Variable = level;
            o.Offset = 1;
            o.Consumers = [consumer];
            o.OnModifiedF.Add(modified.Add);
        });
        m_node.AddComponent<BoolObserver>(o =>
        {
            o.Variable = isMuted;
            o.Negate = true;
            o.Consumers = [m_node.AddComponent<GameObjectActiveStateConsumer>(c => c.GameObjects = [music])];
        });
        // Nothing has changed the variable yet: its initial 0 plus the offset 1 is delivered as
        // soon as the observer is added, padded to three digits.
        Assert.Equal("x001", text.Text);
        level.Value = 6;
        isMuted.Value = true;
        Assert.Equal(("x007", false), (text.Text, music.ActiveSelf));
        // While disabled the observer misses the 8, but SetVariable still hands over the new
        // variable's 0 + 1, which is the third entry. The 9 goes to the variable it has left and
        // is not heard.
        observer.Enabled = false;
        level.Value = 8;
        observer.SetVariable(new IntVariable { Name = "other" });
        level.Value = 9;
        Assert.Equal([1f, 7f, 1f], modified);

        consumer.Consume(2.5f);
        Assert.Equal("x002", text.Text);
        consumer.DecimalDigits = 1;
        consumer.Postfix = "%";
        // Surplus decimals are cut, not rounded: 2.58 with one digit gives 2.5.
        consumer.Consume(2.58f);
        Assert.Equal("x002.5%", text.Text);
    }

    [Fact]
    public void A_slider_shows_one_variable_at_a_time_and_changes_it()
    {
        IntVariable gold = new() { Name = "gold", Max = 10, Value = 4 };
        FloatVariable speed = new() { Name = "speed", DisplayName = "Speed", Max = 2f, Value = 1.5f };
        UiText name = m_node.AddComponent<UiText>();
        UiText value = m_node.AddComponent<UiText>();
        Slider slider = m_node.AddComponent<Slider>();
        SliderBinding binding = m_node.AddComponent<SliderBinding>(b =>
        {
            b.Slider = slider;
            b.NameText = name;
            b.ValueText = value;
        });
        binding.SetVariable(gold);
        // The int variable can only keep 2 of the 2.5, and the slider is then moved to what the
        // variable really holds.
        slider.Value = 2.5f;
        Assert.Equal((2, 2f, "gold", "2"), (gold.Value, slider.Value, name.Text, value.Text));
        gold.Value = 7;
        Assert.Equal((7f, "7"), (slider.Value, value.Text));

        binding.SetVariable(speed);
        // The slider must have let go of the first variable: gold keeps its 1 when the slider
        // moves to 0.25. Speed shows its DisplayName, whereas gold, which has none, showed its
        // Name.
        gold.Value = 1;
        slider.Value = 0.25f;
        Assert.Equal((1, 0.25f, "Speed", "0.250"), (gold.Value, speed.Value, name.Text, value.Text));
        // After the binding is destroyed the text stays at 0.250, whatever the slider or the
        // variable do.
        binding.DestroyNow();
        slider.Value = 1f;
        speed.Value = 2f;
        Assert.Equal((2f, "0.250"), (speed.Value, value.Text));
    }

    [Fact]
    public void Toggles_show_and_switch_variables()
    {
        BoolVariable isMuted = new() { Name = "muted", Value = true };
        StringVariable language = new() { Name = "language", Value = "ON" };
        Toggle sound = m_node.AddComponent<Toggle>();
        Toggle text = m_node.AddComponent<Toggle>();
        m_node.AddComponent<ToggleBinding>(b =>
        {
            b.Toggle = sound;
            b.Variable = isMuted;
            b.Negate = true;
        });
        m_node.AddComponent<ToggleStringBinding>(b =>
        {
            b.Toggle = text;
            b.Variable = language;
            b.OnValue = "On";
            b.OffValue = "Off";
        });
        // Negate turns the true of isMuted into an off toggle, and "ON" matches the OnValue "On"
        // because case is ignored. Switching a toggle writes OnValue or OffValue exactly as
        // spelled.
        Assert.Equal((false, true), (sound.IsOn, text.IsOn));
        sound.IsOn = true;
        text.IsOn = false;
        Assert.Equal((false, "Off"), (isMuted.Value, language.Value));
        isMuted.Value = true;
        language.Value = "on";
        Assert.Equal((false, true), (sound.IsOn, text.IsOn));
    }
}

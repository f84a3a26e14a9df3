/*
 * Checks where variables take their values from (defaults, the save or fetched configuration) and
 * who hears about changes. Add builds a variable from JSON and registers it as a DataAsset, which
 * already makes it findable. Variable.Initialize then applies saved values, so save entries must
 * be written before it. Variables are also reachable through Config under the same names, and that
 * is how remote values get to them.
 */
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Tests.Core;

public sealed class VariableTests : IDisposable
{
    private readonly HeadlessHost m_host = new();

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void Persistent_values_come_from_the_save_and_others_from_their_defaults()
    {
        GlobalSave.WriteInt("Variables/gold", 70);
        // moves is not persistent, so this entry must be neither read nor overwritten: the value
        // becomes 20 and the save keeps 70.
        GlobalSave.WriteInt("Variables/moves", 70);
        IntVariable gold = Add<IntVariable>("gold", """{ "m_defaultValue": 5, "IsPersistent": true }""");
        IntVariable lives = Add<IntVariable>("lives", """{ "m_defaultValue": 3, "IsPersistent": true }""");
        IntVariable moves = Add<IntVariable>("moves", """{ "m_defaultValue": 20 }""");
        Variable.Initialize();
        Assert.Equal((70, 3, 20), (gold.Value, lives.Value, moves.Value));
        // Initialising writes the default of a persistent variable that had no entry, here 3 for
        // lives.
        Assert.Equal(("3", "70"), (GlobalSave.ReadString("Variables/lives"), GlobalSave.ReadString("Variables/moves")));

        gold.Add(5);
        Assert.Equal("75", GlobalSave.ReadString("Variables/gold"));
        GlobalSave.DeleteAll();
        // With the save empty, gold falls back from 75 to its default of 5.
        Variable.ReloadVariableValues();
        Assert.Equal((5, 3, 20), (gold.Value, lives.Value, moves.Value));
    }

    [Fact]
    public void Variables_are_found_by_name_and_key()
    {
        IntVariable gold = Add<IntVariable>("gold", """{ "m_defaultValue": 5 }""");
        Assert.Same(gold, Variable.Get<IntVariable>("Variables/gold"));
        // The first variable added gets key 1; 0 belongs to none.
        Assert.Same(gold, Variable.Get<Variable>(1));
        Assert.Throws<KeyNotFoundException>(() => Variable.Get<IntVariable>(0));
        // The fallback 1 is ignored because the variable exists; 7 is used for the unknown name.
        Assert.Equal((5, 7), (Variable.GetValue("Variables/gold", 1), Variable.GetValue("none", 7)));
        // The type has to match: an int variable is not converted to float.
        Assert.False(Variable.TryGetValue("Variables/gold", out float _));
    }

    [Fact]
    public void A_listener_hears_changes_of_several_variables_until_it_is_removed()
    {
        IntVariable gold = Add<IntVariable>("gold", "{}");
        IntVariable lives = Add<IntVariable>("lives", "{}");
        ObjectVariable target = Add<ObjectVariable>("target", "{}");
        Variable.Initialize();
        Listener listener = new();
        gold.AddValueChangedListener(listener);
        // Adding the same listener again has no effect, as each change of gold is heard once.
        gold.AddValueChangedListener(listener);
        lives.AddValueChangedListener(listener, invokeImmediately: true);
        target.AddValueChangedListener(listener);
        gold.Value = 4;
        // Setting an equal value raises no event.
        gold.Value = 4;
        Config.Set("Variables/gold", 5, ConfigFlags.DontSave);
        // The float is converted for the int variable and arrives as 2.
        lives.SetValue(2.5f);
        SceneObject place = new("place");
        target.Value = place;
        gold.RemoveValueChangedListener(listener);
        lives.RemoveValueChangedListener(listener);
        gold.Value = 9;
        lives.Value = 9;
        // The entry for lives comes first because of invokeImmediately. Int events carry the new
        // value in both places, while the object variable reports null as its old value. The two
        // assignments of 9 are absent because the listener was removed.
        Assert.Equal([(lives.Key, 0, 0), (gold.Key, 4, 4), (gold.Key, 5, 5), (lives.Key, 2, 2), (target.Key, null, place)], listener.Changes);
    }

    [Fact]
    public void Fetched_values_win_while_the_switch_is_on_but_not_over_what_the_player_has()
    {
        // This variable is the switch for fetched values, and it starts on.
        BoolVariable isOn = Add<BoolVariable>("on", """{ "m_defaultValue": true, "m_configName": "use_remote_config" }""");
        isOn.Name = "use_remote_config";
        IntVariable price = Add<IntVariable>("price", """{ "m_defaultValue": 5 }""");
        IntVariable gold = Add<IntVariable>("gold", """{ "m_defaultValue": 300, "IsPersistent": true }""");
        Variable.Initialize();
        Listener listener = new();
        price.AddValueChangedListener(listener);
        gold.AddValueChangedListener(listener);
        using RemoteConfigRepository remote = new("rc_repo", -10, "device");
        Config.AddRepo(remote);
        remote.File.WriteInt("Variables/price", 12);
        // gold is persistent, so the fetched 0 must not replace its 300. price is not, and takes
        // the fetched 12.
        remote.File.WriteInt("Variables/gold", 0);
        // This key equals the last constructor argument of the repository, and its value is not
        // visible through Config.
        remote.File.WriteInt("device", 1);
        // A fetched false does not turn the switch off, otherwise price would not become 12.
        remote.File.WriteBool("use_remote_config", false);
        remote.NotifyAllValues();
        Assert.Equal([(price.Key, 12, 12)], listener.Changes);
        Assert.Equal((12, 300, 0), (price.Value, gold.Value, Config.Get("device", 0)));
        // Config refuses to delete the price while the fetched value is in force.
        Assert.False(Config.Delete("Variables/price"));

        isOn.Value = false;
        remote.NotifyAllValues();
        // No further event is raised, although price reads its default of 5 again with the switch
        // off.
        Assert.Single(listener.Changes);
        Assert.Equal((5, true), (price.Value, Config.Exists("Variables/price")));
    }

    private T Add<T>(string name, string json)
        where T : Variable, new()
    {
        // The name is set before registration because lookups use the full Variables/ path.
        T variable = new() { Name = "Variables/" + name };
        m_host.Host.Data.Fill(variable, json, name);
        m_host.Host.Assets.Add<DataAsset>(variable);
        return variable;
    }

    /// <summary>
    /// Handles both int and object events, so one instance can follow variables of different types
    /// and keep all changes in a single ordered list.
    /// </summary>
    private sealed class Listener : IEventHandler<ChangeEvent<int>>, IEventHandler<ChangeEvent<EngineObject?>>
    {
        public List<(int Key, object? Old, object? New)> Changes { get; } = [];

        public void OnEventReceived(ref ChangeEvent<int> evt) => Changes.Add((evt.VariableKey, evt.OldValue, evt.NewValue));

        public void OnEventReceived(ref ChangeEvent<EngineObject?> evt) => Changes.Add((evt.VariableKey, evt.OldValue, evt.NewValue));
    }
}

/*
 * Checks the configuration store: where a value is written and read depending on flags, which
 * source wins, how typed listeners are told, and what is reported for bad input. The tests write
 * through Config or straight into GlobalSave, then compare what Get returns, what listeners heard
 * and what the host logged.
 */
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Tests.Core;

public sealed class ConfigTests : IDisposable
{
    private readonly HeadlessHost m_host = new();
    private readonly List<int> m_heard = [];

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void Values_go_where_their_flags_say()
    {
        Config.AddListener<int>("k", m_heard.Add);
        Config.Set("k", 5);
        // Setting the same value again tells nobody, which is why the listener hears 5 only once.
        Config.Set("k", 5);
        Assert.Equal("5", GlobalSave.ReadString("k"));
        Config.Set("k", 6, ConfigFlags.Persistent);
        Assert.Equal("Config value for key k already exists and override flag is not set", m_host.Log[^1].Message);
        // DontSave keeps the 7 beside the saved 5. A plain Get prefers the saved value, and
        // ConfigFlags.None reads the unsaved one.
        Config.Set("k", 7, ConfigFlags.DontSave);
        Assert.Equal((5, 7), (Config.Get<int>("k"), Config.Get<int>("k", flags: ConfigFlags.None)));
        Assert.Equal([5, 7], m_heard);

        // Works on the saved 5, not on the 7, and saves 6. Delete then removes both values, so Get
        // falls back to its default.
        Config.Transaction("k", value => value + 1, 0);
        Assert.Equal("6", GlobalSave.ReadString("k"));
        Assert.True(Config.Delete("k"));
        Assert.Equal((false, -1), (Config.Exists("k"), Config.Get("k", -1)));
    }

    [Fact]
    public void A_scene_list_goes_before_all_and_a_write_below_it_is_reported()
    {
        Config.Set("k", 3);
        // Where a list names a key twice, the later entry counts.
        new SceneObject("list").AddComponent<KeyValueListRepository>(list => list.Data = [new("k", "1"), new("k", "9")]);
        m_host.Step();
        Config.AddListener<int>("k", m_heard.Add);
        Config.Set("k", 4);
        // Listeners get the value now in force, the list's 9, not the 4 that was written beneath
        // it.
        Assert.Equal([9], m_heard);
        Assert.StartsWith("Config value for key k was set to 4 but it's overridden as 9 by KeyValueListRepository.", m_host.Log[^1].Message);
        Assert.False(Config.Delete("k"));
        m_host.Log.Clear();
        Config.Set("long", 1.23456789f);
        // Neither write may be reported as overridden, so a float with many digits has to compare
        // equal after it has been stored and read back.
        Config.Set("long", 1.23456789f);
        Assert.Empty(m_host.Log);
    }

    [Fact]
    public void Unusable_values_and_keys_are_reported()
    {
        GlobalSave.WriteString("k", "abc");
        Config.SetInternal("k", "4", ConfigFlags.DontSave);
        // The saved "abc" can't be read as an int, so it is logged and the lookup goes on to the
        // unsaved 4.
        Assert.Equal(4, Config.Get<int>("k"));
        Config.Set<string>("s", null!);
        Assert.Equal("_null_", Config.Get<string>("s"));
        Config.Set(" ", 1);
        // Reading with an unusable key throws, whereas the write above only logs an error.
        Assert.Throws<ArgumentException>(() => Config.Get<int>(""));
        // Only the beginnings of the messages are compared, cut to the given lengths.
        Assert.Equal(
            ["Failed to parse config value for key k to type Int32, abc", "Value cannot be null", "Key cannot be null or whitespace. (value: 1)"],
            m_host.TakeErrors().Select(e => e.Message).Zip([60, 20, 44], (message, length) => message[..Math.Min(length, message.Length)]));
    }

    [Fact]
    public void Listeners_get_their_type_newest_first_and_may_leave_meanwhile()
    {
        List<string> calls = [];
        Action<string> second = value => calls.Add("second " + value);
        Config.AddListener<int>("k", value => calls.Add("first " + value));
        Config.AddListener("k", second);
        // Calls go from the newest listener to the oldest. DateTime fails to convert, the next one
        // removes second, this one throws and is logged, second is skipped, and first still gets
        // its 12.
        Config.AddListener<int>("k", _ => throw new InvalidOperationException());
        Config.AddListener<int>("k", _ => Config.RemoveListener("k", second));
        Config.AddListener<DateTime>("k", _ => calls.Add("never"));
        Config.Set("k", 12);
        Assert.Equal(["first 12"], calls);
        Assert.Equal(
            ["Listener type DateTime does not match the value type Int32, failed to convert.",
             "Failed to invoke listener for key k and new value of type Int32 and listener type Int32"],
            m_host.TakeErrors().Select(e => e.Message));
    }
}

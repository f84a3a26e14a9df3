/*
 * Checks the text forms TypeConverter writes, the looser forms it reads, and the conversions
 * chosen from run-time types. The tests also separate failures that stay silent from those that
 * log an error, by emptying the host's error list after each group.
 */
using System.Numerics;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Tests.Core;

public sealed class TypeConverterTests : IDisposable
{
    private readonly HeadlessHost m_host = new();

    private enum Mood
    {
        Glad,
    }

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void Values_are_stored_in_fixed_forms()
    {
        AssertStored("1", true);
        AssertStored("-7", -7);
        AssertStored("-9223372036854775808", long.MinValue);
        AssertStored("0.1", 0.1f);
        AssertStored("0.3333333", 1f / 3f);
        // Floats keep seven significant digits, so 12345678 loses its last one. Doubles below are
        // written with five decimals instead.
        AssertStored("1.234568E+07", 12345678f);
        AssertStored("1E-05", 0.00001f);
        AssertStored("0", -0f);
        AssertStored("2.00000", 2d);
        AssertStored("5000000000.50000", 5000000000.5);
        AssertStored("1;0.5;-2", new Vector3(1f, 0.5f, -2f));
        // A TimeSpan is stored as whole milliseconds, which is also why reading 1.5 fails in the
        // next test.
        AssertStored("1500", TimeSpan.FromSeconds(1.5));
        AssertStored("2026-02-03T04:05:06.0000000Z", new DateTime(2026, 2, 3, 4, 5, 6, DateTimeKind.Utc));
        AssertStored("""{"Name":"quay","Size":3}""", new Place("quay", 3));
    }

    [Fact]
    public void Texts_are_read_with_some_tolerance()
    {
        AssertRead("TRUE", true);
        AssertRead("2", true);
        // Not every casing is accepted: TRUE is read, True is not.
        AssertNoForm<bool>("True");
        AssertRead(" -7 ", -7);
        // The fraction is cut off, not rounded to 2.
        AssertRead("1.9", 1);
        AssertNoForm<int>("1,000");
        AssertRead("1;2", new Vector2(1f, 2f));
        AssertNoForm<Vector2>("1;2;3");
        // An empty component makes the whole vector fail instead of counting as zero.
        AssertNoForm<Vector3>("1;;2");
        AssertNoForm<TimeSpan>("1.5");
        Assert.Contains("failed for value null", Assert.Throws<InvalidOperationException>(() => TypeConverter.Convert<string, int>(null!)).Message);
        // Unreadable text is an ordinary result and logs nothing, whereas the enum below has no
        // converter and is reported.
        Assert.Empty(m_host.TakeErrors());

        Assert.False(TypeConverter.TryConvert(Mood.Glad, out string? _));
        Assert.Equal("Enum conversion not implemented", Assert.Single(m_host.TakeErrors()).Message);
    }

    [Fact]
    public void Types_known_only_at_run_time_use_the_same_conversions()
    {
        Assert.Equal("5", TypeConverter.Convert((object)5L, typeof(string)));
        // Unreadable text yields the default of the target type here, without an exception or a
        // log entry.
        Assert.Equal(0, TypeConverter.Convert("abc", typeof(int)));
        Assert.Empty(m_host.TakeErrors());
        Assert.Null(TypeConverter.Convert((object)Mood.Glad, typeof(string)));
        Assert.EndsWith("failed. Cannot build generic converter.", Assert.Single(m_host.TakeErrors()).Message);
    }

    private static void AssertStored<T>(string text, T value)
    {
        Assert.Equal(text, TypeConverter.Convert<T, string>(value));
        // Compares texts, not values, so lossy forms pass if they are stable: 12345678f reads back
        // as 12345680f, which gives the same text.
        Assert.Equal(text, TypeConverter.Convert<T, string>(TypeConverter.Convert<string, T>(text)));
    }

    private static void AssertRead<T>(string text, T expected) => Assert.Equal(expected, TypeConverter.Convert<string, T>(text));

    private static void AssertNoForm<T>(string text) => Assert.False(TypeConverter.TryConvert(text, out T? _));

    private readonly record struct Place(string Name, int Size);
}

/*
 * Condenses the frame rates sampled in one context into a minimum, a maximum and seven
 * percentiles, and sends them with the display mode. AppPerformanceMonitor calls Initialize once
 * the context has closed, then hands the event over for sending. WriteParametersTo adds the
 * resolution only when the record is written.
 */
using System.Globalization;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Analytics;

/// <summary>How the frame rates of one part of the game were spread.</summary>
public sealed class AppPerformanceAnalyticsEvent : AnalyticsEvent<AppPerformanceAnalyticsEvent>
{
    public string context = NorbelAnalytics.NULL_STR;
    public int sample_count = NorbelAnalytics.NULL_INT;
    public int fps_min = NorbelAnalytics.NULL_INT;
    public int fps_max = NorbelAnalytics.NULL_INT;
    public int fps_98p = NorbelAnalytics.NULL_INT;
    public int fps_95p = NorbelAnalytics.NULL_INT;
    public int fps_75p = NorbelAnalytics.NULL_INT;
    public int fps_50p = NorbelAnalytics.NULL_INT;
    public int fps_25p = NorbelAnalytics.NULL_INT;
    public int fps_05p = NorbelAnalytics.NULL_INT;
    public int fps_02p = NorbelAnalytics.NULL_INT;

    public override string event_name => "app_performance";

    public override bool SendToThirdParty => false;

    protected override ParameterTable<AppPerformanceAnalyticsEvent> Parameters => ParameterTable<AppPerformanceAnalyticsEvent>.OwnFields;

    /// <summary>Sorts the first samples in their place.</summary>
    public void Initialize(string context, Span<ushort> samples, int count)
    {
        if (count > samples.Length)
            throw new ArgumentOutOfRangeException(nameof(count), "Count is greater than the length of the fpsValues array.");
        this.context = context;
        sample_count = count;
        // The percentile lines below pick by position, so they need ascending order. The sort
        // reorders the caller's own buffer, and samples beyond the count stay where they are.
        samples[..count].Sort();
        int last = Math.Max(count - 1, 0);
        (fps_min, fps_max) = (samples[0], samples[last]);
        // Nearest rank, without interpolation: 600 samples give last = 599, so 0.98 picks index
        // 587 and 0.02 index 12. The low percentiles therefore hold the slow frames.
        fps_98p = samples[(int)MathF.Round(last * 0.98f)];
        fps_95p = samples[(int)MathF.Round(last * 0.95f)];
        fps_75p = samples[(int)MathF.Round(last * 0.75f)];
        fps_50p = samples[(int)MathF.Round(last * 0.50f)];
        fps_25p = samples[(int)MathF.Round(last * 0.25f)];
        fps_05p = samples[(int)MathF.Round(last * 0.05f)];
        fps_02p = samples[(int)MathF.Round(last * 0.02f)];
    }

    protected override void WriteParametersTo(JsonWriter writer)
    {
        IPlatform platform = EngineHost.Current.Platform;
        // Cuts to two decimals before formatting, which would round: 59.999 is reported as 59.99
        // and not as 60.00.
        decimal rate = Math.Truncate((decimal)platform.RefreshRate * 100m) / 100m;
        // Has to come before the base call, which writes out the common parameters. A schema
        // sample gets a fixed text, so it does not depend on the display at hand.
        AddParameter(new EventParameter("resolution", MetaWrite
            ? "1920x1080@60Hz"
            : string.Create(CultureInfo.InvariantCulture, $"{platform.DisplaySize.Width}x{platform.DisplaySize.Height}@{rate:0.00}Hz")));
        base.WriteParametersTo(writer);
    }
}

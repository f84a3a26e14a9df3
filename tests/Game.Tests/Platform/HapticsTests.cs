/*
 * Checks how haptic timelines, presets and scripts become vibrations, on a DeviceHost. Timelines
 * are read from JSON and compared in rendered form, as waveforms or as Apple patterns. Presets and
 * scripts are played, and the result is read from the RecordingVibrator's shots or, with RunsOnIOS
 * set, from the calls to the device's haptics.
 */
using System.Text.Json.Nodes;
using Tallbrook.Framework.Core;
using Tallbrook.Platform;

namespace Tallbrook.Game.Tests.Platform;

public sealed class HapticsTests : IDisposable
{
    private readonly DeviceHost m_host = new();

    private (double Second, int Milliseconds, int Amplitude)[] Shots => m_host.Vibrator.Shots.ToArray();

    public void Dispose()
    {
        // The flag is static, so it would carry over into later tests.
        NorbelVibration.RunsOnIOS = false;
        m_host.Dispose();
    }

    /// <summary>
    /// Expected text is milliseconds@amplitude, with | between waveforms. An event at 0.1 s lasting
    /// 0.2 s gives 100 ms of silence and 200 ms of vibration; a TimeScale of 2 doubles both. A
    /// sub-timeline becomes a waveform of its own, led by 500 ms of silence for its start at 0.5 s.
    /// </summary>
    [Theory]
    [InlineData("""{ "Events": [{}] }""", "20@220")]
    [InlineData("""{ "Events": [{ "Time": 0.1, "Type": "Continuous", "Duration": 0.2, "Intensity": 0.5 }] }""", "100@0 200@96")]
    [InlineData("""{ "TimeScale": 2, "Events": [{ "Time": 0.1, "Type": "Continuous", "Duration": 0.2, "Intensity": 0.5 }] }""", "200@0 400@96")]
    [InlineData("""{ "Events": [{ "Intensity": 0.25 }, { "Time": 0.5, "Type": "SubTimeline", "SubHapticAsset": "haptics/match" }] }""", "20@36 500@0 | 500@0 20@96")]
    public void Timelines_become_waveforms(string json, string expected)
    {
        IEnumerable<string> waveforms = Read(json).Render.Waveforms.Select(w => string.Join(' ', w.Timings.Zip(w.Amplitudes, (ms, amplitude) => $"{ms}@{amplitude}")));
        Assert.Equal(expected, string.Join(" | ", waveforms));
    }

    [Fact]
    public void Patterns_hold_the_events_and_the_curves_that_matter()
    {
        // TimeScale stretches event and curve times alike: 0.1 becomes 0.2, and curve points 0.5
        // and 1 become 1 and 2. The curve value 2 is cut to 1.
        HapticTimeline timeline = Read("""
            { "TimeScale": 2, "UseCurve": true, "IntensityCurve": [[0, 0], [0.5, 2], [1, 1]], "Events": [{ "Time": 0.1, "Type": "Continuous", "Sharpness": 0.5 }] }
            """);
        string expected = """
            {"Version":"1.0","Pattern":[{"Event":{"Time":0.2,"EventType":"HapticContinuous","EventDuration":0.2,"EventParameters":[
            {"ParameterID":"HapticIntensity","ParameterValue":0.9},{"ParameterID":"HapticSharpness","ParameterValue":0.5}]}},
            {"ParameterCurve":{"ParameterID":"HapticIntensityControl","Time":0,"ParameterCurveControlPoints":[
            {"Time":0,"ParameterValue":0},{"Time":1,"ParameterValue":1},{"Time":2,"ParameterValue":1}]}}]}
            """;
        // Parsing and writing again removes differences in white space, and the expected text
        // loses its line breaks to match.
        Assert.Equal(expected.ReplaceLineEndings(""), JsonNode.Parse(Assert.Single(timeline.Render.Ahaps))!.ToJsonString());
    }

    /// <summary>
    /// The outer preset sets nothing but CopyFrom, so the repeats come from the copied one. The
    /// count is ignored in mode None, and -2 still gives one shot. The interval curve widens the
    /// gaps: 65, 77, 91, 107 ms.
    /// </summary>
    [Theory]
    [InlineData(NorbelVibration.RepeatMode.None, 3, new[] { 0 })]
    [InlineData(NorbelVibration.RepeatMode.FixedCount, -2, new[] { 0 })]
    [InlineData(NorbelVibration.RepeatMode.FixedCount, 3, new[] { 0, 65, 130 })]
    [InlineData(NorbelVibration.RepeatMode.IntervalCurve, 0, new[] { 0, 65, 142, 233, 340 })]
    public void Presets_repeat_as_the_one_they_copy_says(NorbelVibration.RepeatMode mode, int count, int[] expectedMs)
    {
        DI.Resolve<TimedScheduler>();
        NorbelVibration.Vibrate(new VibrationPreset { CopyFrom = new VibrationPreset { RepeatMode = mode, FixedCount = count } });
        // 600 steps of 1 ms outlast the longest case, 340 ms, and are fine enough to compare whole
        // milliseconds.
        m_host.Headless.Step(600, 0.001);
        Assert.Equal(expectedMs, Shots.Select(shot => (int)Math.Round((shot.Second - Shots[0].Second) * 1000)));
    }

    [Fact]
    public void Shots_are_dropped_when_they_crowd_or_the_switch_is_off()
    {
        for (int frame = 0; frame < 5; frame++)
        {
            NorbelVibration.SetEnabled(frame < 4);
            // The frame number doubles as the shot's length, so the record shows which got
            // through: 1 and 3 come too soon after 0 and 2, and 4 meets the switch turned off.
            NorbelAndroidVibration.Vibrate(frame, 50);
            m_host.Headless.Step();
        }

        Assert.Equal([0, 2], Shots.Select(shot => shot.Milliseconds));
    }

    [Fact]
    public void Scripts_play_step_by_step_and_nonsense_is_refused()
    {
        VibrationPreset circle = new() { Name = "circle" };
        circle.CopyFrom = circle;
        Assert.Equal("Cyclic dependency in vibration preset circle", Assert.Throws<InvalidOperationException>(() => NorbelVibration.Vibrate(circle)).Message);
        NorbelAndroidVibration.VibratePost26Script("10 1 5");
        NorbelAndroidVibration.VibratePost26Script("-1 1");
        // The pattern also demands exactly two errors, one for each bad script.
        Assert.Equal("Invalid APost26 script format (18): 10 1 5", m_host.Headless.TakeErrors() is [var odd, _] ? odd.Message : null);

        // Pairs of milliseconds and strength, split by spaces, commas or tabs. 0.5 becomes 128,
        // 1.5 is capped at 255, and the pair with strength 0 leaves no shot.
        NorbelVibration.Vibrate(new VibrationPreset { AndroidPost26Script = "4 0.5, 2 0\t4 1.5" });
        m_host.StepUntil(() => Shots.Length == 2);
        Assert.Equal([(4, 128), (4, 255)], Shots.Select(shot => (shot.Milliseconds, shot.Amplitude)));
    }

    [Fact]
    public void An_Apple_device_gets_taps_by_the_frame_and_patterns_outside_their_cooldown()
    {
        NorbelVibration.RunsOnIOS = true;
        // Triples of time, intensity and sharpness. The first tap is immediate, with 1.5 cut to 1;
        // the second waits for a later frame, with -0.2 raised to 0.
        NorbelVibration.Vibrate(new VibrationPreset { IOSScript = "0 1.5 1 30 0.5 -0.2" });
        Assert.Equal(["tap 1 1"], m_host.Device.Haptics.Calls.ToArray());
        m_host.Headless.Step();
        HapticTimelineAsset asset = m_host.Headless.Host.Assets.Get<HapticTimelineAsset>("haptics/match");
        HapticPlayer.PlayTimeline(asset);
        // Falls within the cooldown of the call before, so one pattern is expected.
        HapticPlayer.PlayTimeline(asset);
        Assert.Equal(["tap 1 1", "tap 0.5 0", asset.Timeline.Render.Ahaps[0]], m_host.Device.Haptics.Calls.ToArray());
    }

    /// <summary>
    /// Fills a fresh timeline, so fields the JSON leaves out keep their defaults.
    /// </summary>
    private HapticTimeline Read(string json)
    {
        HapticTimeline timeline = new();
        m_host.Headless.Host.Data.Fill(timeline, json, "test");
        return timeline;
    }
}

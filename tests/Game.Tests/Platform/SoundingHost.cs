using Tallbrook.App;
using Tallbrook.Engine.Audio;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Game.Tests.Platform;

/// <summary>The framework without a scene, on stepped time, and a way to ask what is heard.</summary>
internal sealed class SoundingHost : IDisposable
{
    private readonly HeadlessHost m_host = new();

    public SoundingHost()
    {
        FrameworkBoot.Run(m_host.Host, typeof(TallbrookGame).Assembly, static () => { });
        Step(1 / 64.0);
    }

    /// <summary>Volume and pitch of everything that plays.</summary>
    public (float Volume, float Pitch)[] Heard => [.. FindSources(m_host.Host.World).Select(s => (s.Volume, s.Pitch))];

    public static AudioClip MakeClip(float seconds = 1f) => new("clip", new short[(int)(seconds * 1000f)], 1, 1000);

    public static IEnumerable<AudioSource> FindSources(World world)
    {
        List<AudioSource> sources = [];
        world.FindAll(sources);
        return sources.Where(s => s.IsPlaying && !s.Loop);
    }

    public void Step(double seconds) => m_host.Step(frames: 1, seconds);

    /// <inheritdoc cref="HeadlessHost.TakeErrors"/>
    public List<LogEntry> TakeErrors() => m_host.TakeErrors();

    /// <summary>An asset with the given data.</summary>
    public T Make<T>(string json)
        where T : Engine.Assets.DataAsset => m_host.Host.Data.Create<T>(typeof(T).Name, json, "test");

    public void Dispose() => m_host.Dispose();
}

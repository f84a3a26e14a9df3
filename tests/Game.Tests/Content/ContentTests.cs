using System.Reflection;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Audio;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;

namespace Tallbrook.Game.Tests.Content;

public sealed class ContentTests
{
    [Fact]
    public void Everything_in_the_content_folder_loads_without_a_fault()
    {
        RecentLog log = new(capacity: 1000);
        EngineLog.AddSink(log);
        DirectoryInfo folder = Directory.CreateTempSubdirectory("tallbrook-");
        try
        {
            using EngineHost host = new(new HeadlessPlatform(folder.FullName));
            host.Data.Register(Assembly.Load("Tallbrook.Game"));
            IReadOnlyList<EngineObject>[] kinds =
            [
                host.Assets.GetAll<Sprite>(), host.Assets.GetAll<Font>(), host.Assets.GetAll<AudioClip>(),
                host.Assets.GetAll<AnimationClip>(), host.Assets.GetAll<AnimatorController>(), host.Assets.GetAll<DataAsset>(),
            ];
            Assert.All(kinds, Assert.NotEmpty);
            Assert.DoesNotContain(log.Entries, entry => entry.Level >= LogLevel.Warning);
        }
        finally
        {
            EngineLog.RemoveSink(log);
            folder.Delete(recursive: true);
        }
    }
}

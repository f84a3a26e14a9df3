using System.Reflection;
using Tallbrook.Board.Model;
using Tallbrook.Board.Specials;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Audio;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Framework.Core;

namespace Tallbrook.Game.Tests.Content;

public sealed class ContentTests
{
    [Fact]
    public void Everything_in_the_content_folder_loads_without_a_fault()
    {
        using HeadlessHost headless = new();
        EngineHost host = headless.Host;
        Assembly game = Assembly.Load("Tallbrook.Game");
        host.Data.Register(typeof(Variable).Assembly);
        host.Data.Register(game);
        BoardPools.Register(host.Assets);
        IReadOnlyList<EngineObject>[] kinds =
        [
            host.Assets.GetAll<Sprite>(), host.Assets.GetAll<Font>(), host.Assets.GetAll<AudioClip>(),
            host.Assets.GetAll<AnimationClip>(), host.Assets.GetAll<AnimatorController>(), host.Assets.GetAll<DataAsset>(),
        ];
        Assert.All(kinds, Assert.NotEmpty);
        Assert.Empty(headless.TakeErrors(LogLevel.Warning));

        // In a board's journey a letter must tell its kind. The numbered and turned chains of one kind share it.
        Assert.All(host.Assets.GetAll<ItemChain>().GroupBy(chain => chain.AnalyticsHashChar), letter =>
        {
            Assert.Matches("^[A-Za-z]$", letter.Key);
            Assert.Single(letter.Select(chain => chain.BasicName.Split('_')[0]).Distinct());
        });

        // Game logic waits for these calls, so a wrong name would stop a level.
        HashSet<string> callable = [.. game.GetTypes().SelectMany(t => t.GetMethods()).Where(m => m.IsDefined(typeof(DesignerCallableAttribute))).Select(m => m.Name)];
        IEnumerable<AnimationClip> clips = host.Assets.GetAll<AnimationClip>().Concat(host.Assets.GetAll<AnimatorController>().SelectMany(c => c.Clips));
        Assert.All(clips.SelectMany(c => c.Events.ToArray()), e => Assert.Contains(e.Method, callable));
    }
}

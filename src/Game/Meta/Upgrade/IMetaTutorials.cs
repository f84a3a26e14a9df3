using Tallbrook.Framework.Core;

namespace Tallbrook.Meta;

/// <summary>What the town's screens must know of its tutorials.</summary>
public interface IMetaTutorials
{
    static bool IsAnyActive => DI.TryResolve<IMetaTutorials>(out IMetaTutorials? tutorials) && tutorials.IsTutorialActive;

    static bool IsUpgradePlayed => Config.Get<bool>("meta_tutorial_Upgrade_played");

    bool IsTutorialActive { get; }
}

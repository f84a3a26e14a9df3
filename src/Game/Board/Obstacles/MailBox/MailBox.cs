using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Audio;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Obstacles;

/// <summary>An obstacle that sends something to its goal with every hit and is never destroyed.</summary>
public sealed class MailBox : TemplateComponent<MailBox>, IInteractionComponent
{
    /// <summary>What flies to the goal.</summary>
    [Designer]
    public ItemTemplateId SpawnTemplate { get; set; }

    [Designer]
    public ChainId GoalChain { get; set; }

    [Designer]
    public AudioClip? ShootSound { get; set; }

    [Designer]
    public AudioClip? CollectSound { get; set; }

    [Designer]
    public AudioClip? CloseSound { get; set; }

    public bool InstantActivation => false;

    public override void RuntimeInitialize(Item item, ItemTemplate template, ItemManager itemManager, EventManager eventManager)
    {
        itemManager.SetComponent(item, new MailBoxData(SpawnTemplate, GoalChain));
        base.RuntimeInitialize(item, template, itemManager, eventManager);
    }
}

/*
 * Picks a particle effect by the chain that a new special piece was made from, rents an instance
 * from the shared pool and plays it at the slot of the piece. Play asks GetEntry for the effect,
 * which falls back to the default one when no entry fits. Errors on the way end in the log, not at
 * the caller.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Particles;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Match;

/// <summary>Marks the creation of a special piece in the colour of the items that it was made of.</summary>
public sealed class BoosterCreationEffectPlayer : DataAsset
{
    private const int NoChain = -1;

    /// <summary>For pieces that no match has made.</summary>
    [Designer]
    public ParticleEffect? DefaultEffect { get; set; }

    [Designer]
    public EffectEntry[] Entries { get; set; } = [];

    /// <summary>Plays the effect on the piece, with which it then moves. Failures are only logged.</summary>
    public void Play(GameSession? session, Item item)
    {
        try
        {
            // A missing session throws here and ends in the catch below, whose message tells what
            // was there. A piece without the component counts as NoChain.
            int sourceChain = session!.ItemManager.TryGetComponent(item, out ComponentAccess<SourceChainData> source) ? source.Value.SourceChainId : NoChain;
            if (GetEntry(sourceChain).Effect is not { } effect)
                return;
            PoolObject instance = EffectPools.Current.Rent(effect);
            instance.Transform.Position = session.BoardViewManager.GetSlotWorldPosition(item.Address.Slot);
            ((ParticleSystem)instance.CustomReference!).Play();
            instance.Transform.SetParent(session.GraphicManager.GetTransform(item));
        }
        catch (Exception exception)
        {
            Log.Exception(new InvalidOperationException(
                $"Failed to play booster creation effect for item {item.LocalId}. Session: {session is not null}, "
                + $"IM: {session?.ItemManager is not null}, BM: {session?.BoardViewManager is not null}",
                exception));
        }
    }

    private EffectEntry GetEntry(int sourceChainId)
    {
        // The first entry for the chain wins, even if its effect is null. Play then shows nothing,
        // and the default isn't tried.
        foreach (EffectEntry entry in Entries)
        {
            if (entry.ChainId == sourceChainId)
                return entry;
        }

        if (sourceChainId != NoChain)
            Log.Exception(new KeyNotFoundException($"Cannot find effect entry for chain id {sourceChainId}"));
        if (DefaultEffect is null)
            Log.Exception(new InvalidOperationException("Default effect is not set"));
        // A null default is passed on as well, and Play returns before it rents anything.
        return new EffectEntry(NoChain, DefaultEffect);
    }
}

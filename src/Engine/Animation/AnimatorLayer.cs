namespace Tallbrook.Engine.Animation;

/// <summary>States of which one plays at a time.</summary>
/// <param name="States">The first is where the layer begins.</param>
/// <param name="AnyTransitions">Checked in every state, before its own.</param>
internal sealed record AnimatorLayer(float Weight, AnimatorState[] States, AnimatorTransition[] AnyTransitions)
{
    public AnimatorState? Find(int hash)
    {
        foreach (AnimatorState state in States)
        {
            if (state.Hash == hash)
                return state;
        }

        return null;
    }
}

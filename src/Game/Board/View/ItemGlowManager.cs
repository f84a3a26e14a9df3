using Tallbrook.Board.Model;

namespace Tallbrook.Board.View;

/// <summary>Lets items glow. So far nothing asks for it.</summary>
public sealed class ItemGlowManager : GameSystem<ItemGlowManager>;

namespace Tallbrook.Board.Model.Levels;

/// <summary>What one kind of obstacle needs of its templates and of a level. Every deriving class is found and applied.</summary>
/// <param name="component">The class of the component that the kind's templates carry.</param>
internal abstract class ObstacleRules(string component)
{
    /// <summary>What every obstacle has that stays in its place.</summary>
    protected const BoardFlags Static = BoardFlags.Obstacle | BoardFlags.DisableLink | BoardFlags.DisableMove | BoardFlags.DisableSelfFall;

    /// <summary>Keeps one match or blast from hitting a large obstacle once in each cell.</summary>
    protected const BoardFlags HitOnce = BoardFlags.DisableMultipleLinkDamage | BoardFlags.DisableMultipleBombDamage;

    /// <summary>The flags of an item count for its whole cell, so what lies under or over playable items has none of these.</summary>
    protected const BoardFlags Holding = BoardFlags.DisableLink | BoardFlags.DisableMove | BoardFlags.DisableSlotFall;

    public string Component => component;

    /// <summary>False for kinds that their system only takes up at the start: they can't be spawned, thrown or converted to.</summary>
    public virtual bool CanComeLate => true;

    /// <summary>Null for any.</summary>
    public virtual Layer? Layer => null;

    public virtual BoardFlags RequiredFlags => BoardFlags.None;

    public virtual BoardFlags ForbiddenFlags => BoardFlags.None;

    public virtual IEnumerable<string> RequiredComponents => [];

    /// <summary>What an item of the kind puts on the board while the level is played.</summary>
    public virtual IEnumerable<CatalogItem> GetCreatedItems(CatalogItem item, ItemCatalog items) => [];

    /// <summary>How many units of a goal the kind brings into the level, where they aren't counted item by item.</summary>
    public virtual int? CountSupply(LevelContent level, CatalogItem item, ChainId goal) => null;

    /// <summary>Runs for levels that place the kind.</summary>
    /// <exception cref="LevelFaultException">The level can't be won as it is.</exception>
    public virtual void Check(LevelContent level, IReadOnlyList<PlacedItem> placed)
    {
    }
}

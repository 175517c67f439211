namespace Ironvale.Game;

/// <summary>Base class for what occupies a node of the world map.</summary>
public abstract class WorldMapItem(string name)
{
    public string GetName() => name;

    public virtual int GetLevel() => 0;

    /// <summary>Starts the battle, if there is one.</summary>
    public virtual void Use()
    {
    }
}

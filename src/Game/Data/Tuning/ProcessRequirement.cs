namespace Ironvale.Game;

/// <summary>Decides from a card and its rank whether a list of behaviours applies.</summary>
public abstract class ProcessRequirement : DataAsset
{
    public abstract bool Evaluate(TunableHandle handle);
}

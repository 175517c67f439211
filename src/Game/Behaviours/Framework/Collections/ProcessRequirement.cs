namespace Ironvale.Game;

/// <summary>Decides from a card and its rank whether a list of behaviours applies.</summary>
public class ProcessRequirement : DataAsset
{
    public virtual bool Evaluate(TunableHandle handle) => true;

    /// <summary>False for an index outside the list, whatever is asked for.</summary>
    private protected static bool SlotMatches(List<int> ids, int index, bool isUnlocked) =>
        index >= 0 && index < ids.Count && (ids[index] != CardData.INVALID_ID) == isUnlocked;
}

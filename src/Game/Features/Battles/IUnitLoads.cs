namespace Ironvale.Game;

/// <summary>Loads the models and behaviours of units before they are needed.</summary>
public interface IUnitLoads
{
    void Load(int cardID);
}

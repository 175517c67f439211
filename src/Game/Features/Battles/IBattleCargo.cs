namespace Ironvale.Game;

/// <summary>The crates that battles bring, a few each day.</summary>
public interface IBattleCargo
{
    BattleCargoState GetState();
}

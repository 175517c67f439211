namespace Ironvale.Game;

/// <summary>Keeps part of an effect upright, however the effect was rotated when it was spawned.</summary>
public sealed class FxAlwaysFaceUp : FXInterface
{
    protected override void OnPlay(EngineObject? owner) => Transform.Rotation = Quaternion.Identity;
}

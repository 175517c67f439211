namespace Ironvale.Game.Core;

/// <summary>A component of an effect that needs an update every frame.</summary>
public interface IFXUpdate
{
    void OnUpdate();
}

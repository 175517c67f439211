namespace Ironvale.Game;

/// <summary>Leaves out its object on slow devices.</summary>
public sealed class FXDetail : FXInterface
{
    protected override void OnPlay(EngineObject? owner) => Object.Active = QualityManager.GetQuality() > DeviceQuality.Low;
}

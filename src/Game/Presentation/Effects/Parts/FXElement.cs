namespace Ironvale.Game;

/// <summary>Shows its object only over land or only over water.</summary>
public sealed class FXElement : FXInterface
{
    public MovementElement m_Element = MovementElement.Both;

    protected override void OnPlay(EngineObject? owner) =>
        Object.Active = BraskUtil.CanPathToElement(m_Element, Shore.GetElement(Transform.Position));
}

namespace Ironvale.Game;

/// <summary>What is left of a building.</summary>
public class RubbleBehaviour : Behaviour
{
    public Template[] m_RubblePrefab = [];
}

namespace Ironvale.Game;

/// <summary>The rubble of a destroyed building.</summary>
public class RubbleBehaviour : Behaviour
{
    public Template[] m_RubblePrefab = [];
}

/*
 * Keeps the active speed factors in a list, each under an ID that the caller hands back to
 * RemoveSpeed. The getters multiply the entries afresh on each call, so removing one needs no
 * division, even for a factor of 0.
 */
namespace Ironvale.Game;

/// <summary>Everything that slows or hastens a unit at the moment. Code that adds a factor must remove it again.</summary>
public sealed class UnitSpeed
{
    /// <summary>
    /// Ten is the initial capacity, not a limit.
    /// </summary>
    private readonly List<Speed> m_Speeds = new(10);
    private int m_UniqueID;

    /// <returns>What removes the factors again.</returns>
    public int ScaleSpeed(float moveSpeed, float attackSpeed, bool scaleAnimation)
    {
        m_Speeds.Add(new Speed(++m_UniqueID, moveSpeed, attackSpeed, scaleAnimation));
        return m_UniqueID;
    }

    public int ScaleSpeed(float speed, bool scaleAnimation) => ScaleSpeed(speed, speed, scaleAnimation);

    public int ScaleMoveSpeed(float speed, bool scaleAnimation) => ScaleSpeed(speed, 1, scaleAnimation);

    public int ScaleAttackSpeed(float speed, bool scaleAnimation) => ScaleSpeed(1, speed, scaleAnimation);

    public void RemoveSpeed(int id)
    {
        // IDs are unique, so the search stops at the first match; an unknown ID changes nothing.
        for (int i = 0; i < m_Speeds.Count; i++)
        {
            if (m_Speeds[i].ID != id)
                continue;
            m_Speeds.RemoveAt(i);
            return;
        }
    }

    public float GetMoveSpeed() => Product(static speed => speed.Move);

    public float GetAttackSpeed() => Product(static speed => speed.Attack);

    /// <summary>
    /// Entries added without scaleAnimation count as 1: with 0.5 animated and 0.8 not, units move
    /// at 0.4 but animate at 0.5.
    /// </summary>
    public float GetMoveAnimationSpeed() => Product(static speed => speed.ScaleAnimation ? speed.Move : 1);

    public float GetAttackAnimationSpeed() => Product(static speed => speed.ScaleAnimation ? speed.Attack : 1);

    private float Product(Func<Speed, float> factor)
    {
        // Starting at 1 leaves the speed unchanged when the list is empty.
        float product = 1;
        foreach (Speed speed in m_Speeds)
            product *= factor(speed);
        return product;
    }

    private readonly record struct Speed(int ID, float Move, float Attack, bool ScaleAnimation);
}

namespace Ironvale.Game;

/// <summary>Gives exactly k successes in every n attempts, in random order, after some guaranteed ones.</summary>
public sealed class NormalizedProbabilityRoller
{
    /// <summary>A separate generator, so that rolls don't disturb other users of random numbers; a seeded battle still repeats.</summary>
    private readonly Rng m_Rng = new(0);

    private int m_PotentialSuccesses;
    private int m_NumberAttempts;
    private int m_AttemptsRemaining;
    private int m_SuccessesRemaining;
    private int m_GuaranteedSuccesses;

    public void SetProbability(int potentialNumberOfSuccesses, int numberOfAttempts, int guaranteedSuccesses)
    {
        m_PotentialSuccesses = potentialNumberOfSuccesses;
        m_NumberAttempts = numberOfAttempts;
        m_GuaranteedSuccesses = guaranteedSuccesses;
        m_Rng.Seed(Rng.Shared.Int(0, int.MaxValue));
        Refill();
    }

    public bool Roll()
    {
        if (m_GuaranteedSuccesses > 0)
        {
            m_GuaranteedSuccesses--;
            return Take(success: true);
        }

        if (m_AttemptsRemaining <= 0)
            Refill();
        return Take(m_Rng.Int(0, m_AttemptsRemaining) < m_SuccessesRemaining);
    }

    /// <summary>An independent roll that keeps no state.</summary>
    public static bool CheckRoll(int potentialNumberOfSuccesses, int numberOfAttempts) =>
        potentialNumberOfSuccesses >= numberOfAttempts || Rng.Shared.Int(0, numberOfAttempts) < potentialNumberOfSuccesses;

    private void Refill()
    {
        m_AttemptsRemaining = m_NumberAttempts;
        m_SuccessesRemaining = m_PotentialSuccesses;
    }

    private bool Take(bool success)
    {
        m_AttemptsRemaining--;
        if (success)
            m_SuccessesRemaining--;
        return success;
    }
}

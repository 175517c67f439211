/*
 * Holds at most one TrackPlayer per animator layer. TrackPlayer.Enter calls OnEnter, which
 * supplies the animator and sizes the array on first use. AfterFrame updates a player while its
 * state hash matches the animator's heading; otherwise it ends the player and empties the slot.
 */
namespace Ironvale.Game.SM;

/// <summary>Updates the tracks of each layer's current state and ends them as soon as the animator leaves it.</summary>
public sealed class TrackMaster : Behaviour
{
    private TrackPlayer?[] m_CurrentPlayers = [];
    private Animator? m_Animator;

    public override int Order => -300;

    public void OnEnter(TrackPlayer player, Animator animator, int layerIndex)
    {
        m_Animator = animator;
        if (m_CurrentPlayers.Length == 0)
            m_CurrentPlayers = new TrackPlayer?[animator.Layers.Count];

        // The old player ends before the new one starts. This also holds when a state is entered
        // again: its own player is ended and restarted.
        m_CurrentPlayers[layerIndex]?.OnEnd();
        m_CurrentPlayers[layerIndex] = player;
        player.OnStart();
    }

    protected override void AfterFrame()
    {
        if (!m_Animator.Exists())
            return;

        for (int i = 0; i < m_CurrentPlayers.Length; i++)
        {
            if (m_CurrentPlayers[i] is not { } player)
                continue;

            if (player.GetStateHash() == m_Animator.Heading(i))
            {
                player.OnUpdate(m_Animator.Speed);
            }
            else
            {
                player.OnEnd();
                m_CurrentPlayers[i] = null;
            }
        }
    }
}

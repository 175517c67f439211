namespace Ironvale.Game;

/// <summary>Base class of the level and tier popups: a figure spawns, idles until the player closes it, and despawns.</summary>
public abstract class CelebrationPopup : Behaviour
{
    /// <summary>Seconds after which the new level or tier replaces the old one.</summary>
    protected const float LEVEL_SWAP_TIME = 1.15f;

    private const string SPAWN = "Spawn", IDLE = "Idle", DESPAWN = "Despawn";

    /// <summary>Has a skin for each faction, named after it.</summary>
    [Authored] public SpriteFigure? Figure { get; private set; }

    protected bool IsDespawning { get; private set; }

    /// <summary>Seconds since it began to spawn or to despawn.</summary>
    protected float Timer { get; private set; }

    public void OnClose()
    {
        if (IsDespawning)
            return;
        IsDespawning = true;
        Timer = 0;
        Figure!.Set(0, DESPAWN);
        AudioManager.Instance?.PlaySoundAndForget(SoundNames.UI_PLAYER_LEVELUP_CLOSE);
    }

    protected void Spawn(Faction faction)
    {
        IsDespawning = false;
        Timer = 0;
        Figure!.InitialSkin = faction.ToString();
        Figure.Reinitialise();
        Figure.Set(0, SPAWN);
        Figure.Queue(0, IDLE, loop: true);
    }

    protected abstract void OnSpawned();

    protected virtual void OnDespawned() => PlayerProgressionPopup.Get()?.Close();

    protected override void WhenCreated() => Figure!.Ended += OnAnimationEnded;

    protected override void EachFrame() => Timer += Time.Step;

    private void OnAnimationEnded(string animation)
    {
        if (animation == SPAWN)
            OnSpawned();
        else if (animation == DESPAWN)
            OnDespawned();
    }
}

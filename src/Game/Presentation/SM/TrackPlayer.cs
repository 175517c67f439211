/*
 * Gathers the tracks of one animator state into a single list and takes them through enter, update
 * and exit. Enter builds the list once and registers with the TrackMaster on the animator's
 * object, adding one if needed; the TrackMaster then calls OnStart, OnUpdate and OnEnd. m_Playing
 * allows one exit pass per start, whether TrackMaster or WhenDisabled asks for it.
 */
namespace Ironvale.Game.SM;

/// <summary>All tracks of one state.</summary>
public sealed class TrackPlayer : StateBehaviour
{
    public Track.Timing[] m_TimingList = [];
    public SpawnTrack[] m_SpawnTrackList = [];
    public SFXTrack[] m_SFXTrackList = [];
    public ActionEndTrack[] m_ActionEndTrackList = [];
    public ActionEventTrack[] m_ActionEventTrackList = [];
    public VertFlashTrack[] m_VertFlashTrackList = [];
    public CameraShakeTrack[] m_CameraShakeTrackList = [];
    public AnimatedCameraTrack[] m_AnimatedCameraTrackList = [];
    public VisibilityTrack[] m_VisibilityTrackList = [];
    public RootRetargetingTrack[] m_RootRetargetingTrackList = [];
    public DestroyTrack[] m_DestroyTrackList = [];

    private List<Track>? m_Tracks;
    private int m_StateHash = -1;
    private bool m_Playing;

    /// <summary>Nothing is left to do before the state is left.</summary>
    private bool m_IsDone;

    public int GetStateHash() => m_StateHash;

    public override void Enter(Animator animator, StateInfo state, int layer)
    {
        m_StateHash = state.Hash;
        // Tracks are initialised only on the first entry, so the animator, timing and validity
        // found then also serve later entries.
        if (m_Tracks == null)
            Collect(animator, state);

        SceneObject home = animator.Object;
        (home.Get<TrackMaster>() ?? home.Add<TrackMaster>()).OnEnter(this, animator, layer);
    }

    /// <summary>Tracks are ended when the object is removed during play, but not when its scene is unloaded.</summary>
    public override void WhenDisabled()
    {
        if (m_Playing && !Scenes.IsUnloading && !Host.Quitting)
            OnEnd();
    }

    public void OnStart()
    {
        m_Playing = true;
        m_IsDone = false;
        foreach (Track track in m_Tracks!)
            track.StateEnter();
    }

    public void OnUpdate(float speed)
    {
        if (m_IsDone)
            return;

        // Stays true only if each track is done after its update. A track that starts at 0.5 s and
        // has no end event keeps updates going until it has started; from then on they are skipped
        // until OnStart.
        m_IsDone = true;
        foreach (Track track in m_Tracks!)
        {
            track.StateUpdate(speed);
            m_IsDone &= track.IsDone;
        }
    }

    public void OnEnd()
    {
        if (!m_Playing)
            return;

        // Cleared before the loop, so a track whose exit leads back here can't run the exits
        // twice. m_IsDone is not consulted, because tracks that end with the state still need
        // StateExit.
        m_Playing = false;
        foreach (Track track in m_Tracks!)
            track.StateExit();
    }

    private void Collect(Animator animator, StateInfo state)
    {
        m_Tracks = [];
        // The order here is the order in which tracks start, update and exit; destroy tracks come
        // last, after the others have had their turn in that pass.
        Track[][] lists =
        [
            m_SpawnTrackList, m_SFXTrackList, m_ActionEndTrackList, m_ActionEventTrackList, m_VertFlashTrackList,
            m_CameraShakeTrackList, m_AnimatedCameraTrackList, m_VisibilityTrackList, m_RootRetargetingTrackList, m_DestroyTrackList,
        ];
        foreach (Track[] list in lists)
        {
            foreach (Track track in list)
            {
                track.Init(FindTiming(track), animator, state, list.Length);
                m_Tracks.Add(track);
            }
        }
    }

    private Track.Timing? FindTiming(Track track)
    {
        int id = track.GetTimingID();
        // The id is an index into m_TimingList, and tracks may share an entry. With three timings,
        // 0 to 2 are in range, while -1 or 3 is logged; the null result makes the track ignore its
        // state.
        if (id < 0 || id >= m_TimingList.Length)
        {
            Log.Error($"{Name} TrackPlayer.GetTiming() Cannot find timing {id} for track {track}");
            return null;
        }

        if (m_TimingList[id].IsValid())
            return m_TimingList[id];

        Log.Error($"{Name} TrackPlayer.GetTiming() Invalid timing {id} for track {track}");
        return null;
    }
}

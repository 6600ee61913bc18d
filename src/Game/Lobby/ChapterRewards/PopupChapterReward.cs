namespace Quorvane.Lobby;

public sealed class PopupChapterReward(ChapterRewardTrack track, CharacterManager heroes) : Popup
{
    private const float ChestSize = 132;
    private const float MilestoneSize = 48;
    private const float GroundTileSize = 412;

    /// <summary>Distance between props beside the road; 1 is from chest to chest.</summary>
    private const float PropSpacing = 0.42f;

    private readonly Node _road = Group();
    private readonly List<Node> _chests = [];
    private Scroll? _scroll;
    private int _selectedIndex;

    private ChapterRewardData Selected => track.Rewards[_selectedIndex];

    private ChapterRewardState State => track.StateOf(Selected);

    protected override Node Build() => Frame(() => ChapterArea.All[track.Area].Name(),
        Group(
            _scroll = Scroll("scrollRect", _road).Filling().WhenShown(_ => Select(_selectedIndex, 0)),
            Row(Label("txtArea", () => track.Area, static area => Lang.K.main_battlecontent_area(area + 1))).Padded(22, 6).OnPill().Pinned(0, 0, 16, 16))
            .Sized(InnerWidth, 860),
        Column(
            Paged(Label("txtRewardTitle", () => Selected, static reward => Lang.K.main_popup_chapterreward_txt_reward_title(StageNameOf(reward)))
                    .Styled(TextStyles.Name),
                step => Select(_selectedIndex + step), step => track.Rewards.ElementAtOrDefault(_selectedIndex + step) is not null).Wide(760),
            Row().Spaced(22).Each(() => Selected.Rewards, static reward => RewardCell(reward, 120)),
            Group(
                Button("btnGetReward", Take, static () => Lang.K.main_get_reward)
                    .Primary().Guarded().Filling().ShownWhile(() => State == ChapterRewardState.Ready),
                Icon("ui_check", 72).Centered().Named("completeGetReward").ShownWhile(() => State == ChapterRewardState.Taken),
                Label("txtRewardCondition", () => (State, Selected), static selection => selection.State == ChapterRewardState.AfterOthers
                    ? Lang.K.main_popup_chapterreward_txt_get_prev_reward
                    : Lang.K.main_popup_chapterreward_desc_clear_stage(StageNameOf(selection.Selected)))
                    .Colored(Palette.Muted).Filling().ShownWhile(() => State is ChapterRewardState.AfterOthers or ChapterRewardState.Ahead))
                .Sized(500, 108)).Spaced(22).Padded(30, 24).OnCard().Wide(InnerWidth),
        CloseButton(Close).PrimaryWhile(() => State != ChapterRewardState.Ready));

    protected override void OnOpening()
    {
        ShowArea();
        _selectedIndex = track.NextIndex;
    }

    /// <summary>Shows the road through the next reward's area.</summary>
    private void ShowArea()
    {
        track.Refresh();
        BuildRoad();
    }

    private static string StageNameOf(ChapterRewardData reward) => Constants.StringUtils.GetChapterString(reward.Chapter, reward.Wave);

    private void BuildRoad()
    {
        _road.Clear();
        _chests.Clear();
        var progress = track.GetProgress();
        var path = new TrackPath(track.Rewards.Count, progress);
        var land = ChapterArea.All[track.Area].Land;
        for (var y = 0f; y < path.Size.Y; y += GroundTileSize)
        {
            for (var x = 0f; x < InnerWidth; x += GroundTileSize)
                _road.Add(new Image(land.Ground) { IsStretched = true }.At(x, y, GroundTileSize + 1, GroundTileSize + 1));
        }
        _road.Add(path);
        for (var i = 0; i * PropSpacing < track.Rewards.Count; i++)
            _road.Add(Prop(land.Props[i * 7 % land.Props.Length], path.PointAt(i * PropSpacing), i));
        foreach (var milestone in track.GetMilestones())
            _road.Add(Milestone(milestone).CenterAt(path.PointAt(milestone.Position).X, path.PointAt(milestone.Position).Y));
        for (var i = 0; i < track.Rewards.Count; i++)
            _chests.Add(Chest(i).CenterAt(path.PointAt(i).X, path.PointAt(i).Y));
        _road.Add([.. _chests]);
        var heroPosition = path.PointAt(progress);
        // Beside the road, so he covers no chest or its label.
        if (track.HasHero)
            _road.Add(Icon(heroes.GetCurrentSelectedCharacter()?.Key.ToString(), 150)
                .CenterAt(heroPosition.X + (heroPosition.X > InnerWidth / 2 ? -110 : 110), heroPosition.Y - 30));
        _road.Sized(path.Size.X, path.Size.Y);
    }

    /// <summary>A prop of the area, on the roomier side of the road.</summary>
    private static Image Prop(string sprite, Vector2 roadPoint, int index)
    {
        var span = roadPoint.X > InnerWidth / 2 ? (From: 60, To: roadPoint.X - 190) : (From: roadPoint.X + 190, To: InnerWidth - 60);
        return Icon(sprite, 120 + index * 37 % 50).CenterAt(float.Lerp(span.From, span.To, index * 0.618f % 1), roadPoint.Y);
    }

    private static Node Milestone(ChapterMilestone milestone) => Group(
        new Box(milestone.IsPassed ? Palette.Progress : Palette.Raised, MilestoneSize / 2) { Border = 6, BorderColor = Palette.Ink }.Filling(),
        Label("txtWave", () => milestone.Name).Styled(TextStyles.Small.Outlined()).Sized(160, 36).Pinned(0.5f, 1, 0, -38)).Sized(MilestoneSize, MilestoneSize);

    private UIButton Chest(int index)
    {
        var reward = track.Rewards[index];
        return Touchable("stop" + index, () => Select(index),
            new Ring(Palette.Value, 10).Filling(-12).ShownWhile(() => _selectedIndex == index),
            Icon(() => track.StateOf(reward) == ChapterRewardState.Taken ? "chest_silver" : "atlas_main_icon_mainpopupchapterreward", ChestSize).Centered(),
            Icon("ui_check", 60).Pinned(1, 0, -8, -8).ShownWhile(() => track.StateOf(reward) == ChapterRewardState.Taken),
            Row(Label("txtInfo", () => StageNameOf(reward))).Padded(18, 4).OnPill().Pinned(0.5f, 1, 0, -38))
            .Badged(() => track.StateOf(reward) == ChapterRewardState.Ready).Sized(ChestSize, ChestSize);
    }

    private void Select(int index, float seconds = 0.35f)
    {
        _selectedIndex = Math.Clamp(index, 0, track.Rewards.Count - 1);
        _scroll!.ShowInMiddle(_chests[_selectedIndex], seconds);
    }

    private void Take()
    {
        track.Take(Selected);
        ShowArea();
        Select(track.NextIndex);
    }
}

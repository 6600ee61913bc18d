using SkiaSharp;

namespace Quorvane.BattleUi;

/// <summary>A wheel of skills. The first winner stops under the pointer; markers show where others lie. Or the hero heals instead.</summary>
internal sealed class PopupBattleRoulette : ChoicePopup<RouletteChoice>
{
    private const int TurnsPerWinner = 10;
    private const float TurnsPerSecond = 10;
    private const float SlowDownTime = 2;
    private const float ResultDelay = 0.2f;

    private readonly AutoAction _autoSpin;
    private readonly Wheel _wheel;
    private bool _isSpinning;

    public PopupBattleRoulette(RouletteChoice choice) : base(choice)
    {
        _autoSpin = new AutoAction(Battle, BattleAutoPlayState.WaitingRouletteSpin, Spin);
        _wheel = new Wheel(choice, Hero).At(90, 480, 900, 900);
    }

    protected override Node Build() => Sheet(static () => Lang.K.main_popup_battleroulette_title,
        Label("txtDesc", static () => Lang.K.main_popup_battleroulette_desc).Sized(34).Outlined().At(60, 366, 960, 90), _wheel,
        Icon("diamond", 110).Tinted(Palette.Value).CenterAt(540, 486),
        // Shows whether healing is worth it.
        Bar(() => Hero.Stats.HealthShare, Palette.Hp).With(
            Label("txtHP", () => (Hero.Stats.CurrentHp, Hero.Stats.GetStat(StatType.Hp)), static hp => BattleUIBase.FormatHealth(hp.CurrentHp, hp.Item2, 0))
                .Outlined().Filling())
            .At(90, 1430, 900, 60).ShownWhile(() => !_isSpinning),
        Row(Button("btnRecoveryHp", Heal, static () => Lang.K.main_popup_battleroulette_heal).WithIcon("ItemIcon_Heart_Red")
                .EnabledWhile(() => Choice.IsHealUseful).Sharing(),
            Button("btnSpin", Spin, static () => Lang.K.main_popup_battleroulette_spin).Primary().Sharing())
            .Spaced(24).At(90, 1520, 900, 122).ShownWhile(() => !_isSpinning));

    protected override void OnStep(float seconds) => _autoSpin.Step(seconds, IsOnTop && !_isSpinning);

    private void Spin()
    {
        if (_isSpinning)
            return;
        _isSpinning = true;
        if (Battle.IsAutoPlayMode)
            Battle.SetAutoPlayStatus(BattleAutoPlayState.SpinningRoulette);
        SFXManager.Instance.PlaySound(SFXType.slotmachine_start);
        var turns = TurnsPerWinner * Choice.WinnerIndices.Count;
        _wheel.Animate(turns / TurnsPerSecond, Easing.Linear, progress =>
        {
            TurnTo(-360 * turns * progress);
            ShowWinners(1 + (int)(turns * progress / TurnsPerWinner));
        }).Then(StopAtWinner);
    }

    private void StopAtWinner()
    {
        var winnerAngle = 360f / Choice.Skills.Count * Choice.WinnerIndices[0];
        _wheel.Animate(SlowDownTime, Easing.CubicOut, progress => TurnTo(360 + progress * (-winnerAngle - 360))).Then(() =>
        {
            SFXManager.Instance.PlaySound(SFXType.slotmachine_end);
            _wheel.Delay(ResultDelay).Then(TakeWinners);
        });
    }

    /// <summary>Each segment that comes under the pointer clicks.</summary>
    private void TurnTo(float angle)
    {
        var previousSegment = _wheel.PointedSegment;
        _wheel.Angle = angle;
        if (_wheel.PointedSegment != previousSegment)
            SFXManager.Instance.PlaySound(SFXType.WheelPeg);
    }

    /// <summary>The markers of further winners come up one after another.</summary>
    private void ShowWinners(int count)
    {
        count = Math.Min(count, Choice.WinnerIndices.Count);
        if (count <= _wheel.ShownWinners)
            return;
        _wheel.ShownWinners = count;
        SFXManager.Instance.PlaySound(SFXType.slotmachine_end);
    }

    private void TakeWinners()
    {
        Choice.TakeWinners();
        Battle.Choices.Add(new GainedSkillsChoice(Choice.WinnerIndices.ConvertAll(index => Choice.Skills[index])), isPrimary: true);
        Close();
    }

    private void Heal()
    {
        Choice.Heal();
        Close();
    }

    /// <summary>Segments in the colors of their tiers, each with its skill and the skill's name.</summary>
    private sealed class Wheel : Node
    {
        private const float IconSize = 108;
        private const float NameWidth = 214;
        private const float SkillsRadius = 306;
        private const float TiersRadius = 160;
        private const float RimWidth = 40;

        private readonly RouletteChoice _choice;
        private readonly CircularObjectLayout _skillRing = new() { Radius = SkillsRadius, StartAngle = 90, IsClockwise = true };

        /// <summary>Tier letters around the hub, for those who can't tell the colors apart.</summary>
        private readonly CircularObjectLayout _tierRing = new() { Radius = TiersRadius, StartAngle = 90, IsClockwise = true };

        public Wheel(RouletteChoice choice, Player hero)
        {
            _choice = choice;
            Add(_tierRing.Filling().With([.. choice.Skills.Select(static skill => Label(() => ((Tier)skill.Tier).GetName()).Outlined().Sized(60, 40))]),
                _skillRing.Filling().With([.. choice.Skills.Select(skill => SkillTile(skill, hero))]));
        }

        private static UIButton SkillTile(SkillData skill, Player hero)
        {
            var name = Paragraph("txtSkillName", skill.GetSkillName).Sized(24).Outlined().Mid();
            name.IsAtTop = true;
            return Group(Icon(skill.IconFor(hero), IconSize).With(SkillMark(() => skill, IconSize)).Pinned(0.5f, 0), name.At(0, IconSize + 2, NameWidth, 66))
                .Sized(NameWidth, IconSize + 68)
                .Explaining(skill, hero).Sized(NameWidth, IconSize + 68);
        }

        /// <summary>Degrees, clockwise. The skills stay upright.</summary>
        public float Angle
        {
            get => _skillRing.Rotation;
            set
            {
                foreach (var ring in (ReadOnlySpan<Node>)[_skillRing, _tierRing])
                {
                    ring.Rotation = value;
                    foreach (var child in ring.Children)
                        child.Rotation = -value;
                }
            }
        }

        /// <summary>The segment under the pointer, counting on with each turn.</summary>
        public int PointedSegment => (int)MathF.Round(-Angle / SegmentAngle);

        /// <summary>How many winners are shown. The first needs no marker: it stops under the pointer.</summary>
        public int ShownWinners { get; set; } = 1;

        private float SegmentAngle => 360f / _choice.Skills.Count;

        protected override void Draw(Painter painter)
        {
            painter.Canvas.DrawCircle(Width / 2, Width / 2, Width / 2, painter.PaintFor(Palette.Ink));
            for (var i = 0; i < _choice.Skills.Count; i++)
                DrawSegment(painter, Angle + i * SegmentAngle, SegmentAngle, Width / 2 - 14, Palette.Of((Tier)_choice.Skills[i].Tier));
            // Darken the wheel behind the names, and its rim even more.
            painter.Canvas.DrawCircle(Width / 2, Width / 2, Width / 2, painter.PaintFor(Palette.Ink.WithAlpha(60)));
            painter.Canvas.DrawCircle(Width / 2, Width / 2, (Width - RimWidth) / 2 - 14, painter.PaintFor(Palette.Ink.WithAlpha(90), RimWidth));
        }

        protected override void DrawOver(Painter painter)
        {
            var (center, radius) = (new Vector2(Width / 2), Width / 2);
            painter.Draw("diamond", SKRect.Create(center.X - 90, center.Y - 90, 180, 180), Palette.Heading);
            for (var i = 1; i < ShownWinners; i++)
            {
                var position = center + DirectionOf(SegmentAngle * (_choice.WinnerIndices[i] - _choice.WinnerIndices[0])) * (radius - 10);
                painter.Draw("diamond", SKRect.Create(position.X - 50, position.Y - 50, 100, 100), Palette.Good);
            }
        }

        private void DrawSegment(Painter painter, float middleAngle, float sweepAngle, float radius, SKColor color)
        {
            var box = SKRect.Create(Width / 2 - radius, Height / 2 - radius, 2 * radius, 2 * radius);
            var canvas = painter.Canvas;
            canvas.DrawArc(box, middleAngle - 90 - sweepAngle / 2, sweepAngle, true, painter.PaintFor(color));
            canvas.DrawArc(box, middleAngle - 90 - sweepAngle / 2, sweepAngle, true, painter.PaintFor(Palette.Ink, 8));
        }

        private static Vector2 DirectionOf(float angle)
        {
            var (sin, cos) = MathF.SinCos(angle * (MathF.PI / 180));
            return new Vector2(sin, -cos);
        }
    }
}

using SkiaSharp;

namespace Quorvane.BattleUi;

/// <summary>A wheel of skills. The first winner stops under the pointer; markers show where others lie. Or the hero heals instead.</summary>
internal sealed class PopupBattleRoulette : ChoicePopup<RouletteChoice>
{
    private const int TurnsPerWinner = 2;
    private const float TurnsPerSecond = 2;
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
            _wheel.Blur = Math.Min(1, 4 * turns * progress);
            ShowWinners(1 + (int)(turns * progress / TurnsPerWinner));
        }).Then(StopAtWinner);
    }

    private void StopAtWinner()
    {
        var winnerAngle = 360f / Choice.Skills.Count * Choice.WinnerIndices[0];
        _wheel.Animate(SlowDownTime, Easing.CubicOut, progress =>
        {
            TurnTo(360 + progress * (-winnerAngle - 360));
            _wheel.Blur = Math.Min(1, 5 * (1 - progress));
        }).Then(() =>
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

        private static readonly (float Radius, float Width, SKColor Color)[] BlurredRings =
        [
            (TiersRadius, 26, Palette.Cream.WithAlpha(90)),
            (SkillsRadius, IconSize, Palette.Ink.WithAlpha(50)),
            (SkillsRadius, IconSize / 2, Palette.Cream.WithAlpha(70)),
        ];

        private readonly RouletteChoice _choice;
        private readonly SKColor[] _blurredColors;
        private readonly CircularObjectLayout _skillRing = new() { Radius = SkillsRadius, StartAngle = 90, IsClockwise = true };

        /// <summary>Tier letters around the hub, for those who can't tell the colors apart.</summary>
        private readonly CircularObjectLayout _tierRing = new() { Radius = TiersRadius, StartAngle = 90, IsClockwise = true };

        public Wheel(RouletteChoice choice, Player hero)
        {
            _choice = choice;
            _blurredColors = [.. Enumerable.Range(0, choice.Skills.Count + 1).Select(BlendColors)];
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

        /// <summary>
        /// From 0 to 1: how far the colors run into each other and the skills into rings, as on any fast wheel. Sharp ones would flash, which
        /// can cause seizures.
        /// </summary>
        public float Blur
        {
            get;
            set
            {
                field = value;
                _skillRing.Opacity = _tierRing.Opacity = Math.Max(0, 1 - 2 * value);
            }
        }

        /// <summary>How many winners are shown. The first needs no marker: it stops under the pointer.</summary>
        public int ShownWinners { get; set; } = 1;

        private float SegmentAngle => 360f / _choice.Skills.Count;

        protected override void Draw(Painter painter)
        {
            painter.Canvas.DrawCircle(Width / 2, Width / 2, Width / 2, painter.PaintFor(Palette.Ink));
            for (var i = 0; i < _choice.Skills.Count; i++)
                DrawSegment(painter, Angle + i * SegmentAngle, SegmentAngle, Width / 2 - 14, Palette.Of((Tier)_choice.Skills[i].Tier));
            if (Blur > 0)
                DrawBlur(painter);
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

        private void DrawBlur(Painter painter)
        {
            var (canvas, middle) = (painter.Canvas, Width / 2);
            var paint = painter.PaintFor(SKColors.White.WithAlpha((byte)(255 * Blur)));
            using (paint.Shader = SKShader.CreateSweepGradient(new SKPoint(middle, middle), _blurredColors))
            {
                canvas.Save();
                canvas.RotateDegrees(Angle - 90, middle, middle);
                canvas.DrawCircle(middle, middle, middle - 14, paint);
                canvas.Restore();
            }
            paint.Shader = null;
            // The tiers' letters, the skills' icons and what is brightest on them.
            foreach (var (radius, width, color) in BlurredRings)
                canvas.DrawCircle(middle, middle, radius, painter.PaintFor(color.WithAlpha((byte)(color.Alpha * Blur)), width));
        }

        /// <summary>The average color of more than half of the wheel.</summary>
        private SKColor BlendColors(int middleIndex)
        {
            var skills = Enumerable.Range(middleIndex + 2 * _choice.Skills.Count - 2, 5).Select(index => _choice.Skills[index % _choice.Skills.Count]);
            SKColor[] colors = [.. skills.Select(static skill => Palette.Of((Tier)skill.Tier))];
            return new SKColor((byte)colors.Average(static color => color.Red), (byte)colors.Average(static color => color.Green),
                (byte)colors.Average(static color => color.Blue));
        }

        private static Vector2 DirectionOf(float angle)
        {
            var (sin, cos) = MathF.SinCos(angle * (MathF.PI / 180));
            return new Vector2(sin, -cos);
        }
    }
}
